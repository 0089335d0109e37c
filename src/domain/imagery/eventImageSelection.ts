import type { JsonObject } from '@/domain/events/rowValues';
import type { ImageSource } from './imageSource';

export interface EventImageSelectInput {
  eventId?: string | null;
  title?: string | null;
  description?: string | null;
  category?: string | null;
  tags?: string[];
  sourceName?: string | null;
  /** The event's own picture. */
  imageUrl?: string | null;
  artistImageUrl?: string | null;
  venueImageUrl?: string | null;
  placeImageUrl?: string | null;
  sourcePayload?: JsonObject | null;
  isWorldCup?: boolean;
  /** Hints for the matchday card. */
  teamCode?: string | null;
  countryCode?: string | null;
}

export type EventImageSource =
  | 'event'
  | 'ticketmaster'
  | 'eventbrite'
  | 'artist'
  | 'venue'
  | 'place'
  | 'team'
  | 'fallback';

export interface EventImageSelection {
  url: string | null;
  /** Set whenever `url` is not. */
  bundledImage?: ImageSource;
  source: EventImageSource;
  isFallback: boolean;
}
