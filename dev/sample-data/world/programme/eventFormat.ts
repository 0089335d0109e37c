import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { ArtistName, OrganizerName } from '../cast';
import type { VenueKindKey } from '../venueKinds';

/**
 * All texts about an event with this title. `{artist}`, `{district}` and `{venue}` are replaced. No text may mention a
 * day. The first five formats in `world/eventFormats.ts` always have events that are live or start soon, so their texts
 * may not mention a time either.
 */
export interface EventText {
  title: string;
  about: string;
  theme?: ArtworkTheme;
  /**
   * Comments in the event's room, each followed by its replies. One member replies, and the author of the comment
   * answers.
   */
  talk: readonly (readonly string[])[];
  /** A post by a member who looks forward to the event. */
  post: string;
  /** The caption of a photo from an earlier event with this title. */
  photo: string;
  /** The caption of a photo from the first minutes of the event. */
  arrival?: string;
  /** A plan that a guest suggests to other guests, such as to eat together before the event. */
  plan?: { type: string; title: string; body?: string; where: string; size?: number };
}

export interface EventFormat {
  category: string;
  venue: VenueKindKey;
  theme: ArtworkTheme;
  /** The usual local start hour, and the usual length in hours. */
  hours: readonly [start: number, length: number];
  price: number;
  vibes: string[];
  organizers: readonly OrganizerName[];
  /**
   * The artists who play in cities with sample members. Other cities have a local act, whose name consists of the
   * venue's district and `localAct`.
   */
  artists?: readonly ArtistName[];
  localAct?: string;
  texts: readonly EventText[];
}
