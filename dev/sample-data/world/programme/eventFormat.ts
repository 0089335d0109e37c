import type { ArtworkTheme } from '@dev/artwork/drawArtwork';

import type { ArtistName, OrganizerName } from '../cast';
import type { VenueKindKey } from '../venueKinds';

/**
 * Everything that is said about an event of this title. `{artist}`, `{district}` and `{venue}` are filled in. No text names
 * a day, and those of the first five formats no hour either, since some of their events are always on.
 */
export interface EventText {
  title: string;
  about: string;
  /** When its picture differs from the format's. */
  theme?: ArtworkTheme;
  /** Comments in its room, each with its replies. One person answers, the first one answers back. */
  talk: readonly (readonly string[])[];
  /** By somebody who looks forward to it. */
  post: string;
  /** Under somebody's photo of the last time. */
  photo: string;
  /** Under a photo of its first minutes. */
  arrival?: string;
  /** What a guest suggests to do around it. */
  plan?: { type: string; title: string; body?: string; where: string; size?: number };
}

export interface EventFormat {
  category: string;
  venue: VenueKindKey;
  theme: ArtworkTheme;
  /** The local hour at which it starts, and how many hours it lasts. */
  hours: readonly [start: number, length: number];
  /** Zero when it is free. */
  price: number;
  vibes: string[];
  organizers: readonly OrganizerName[];
  /** Whom cities with members book. Others have an act of their own, named for its quarter and `localAct`. */
  artists?: readonly ArtistName[];
  localAct?: string;
  texts: readonly EventText[];
}
