import type { JsonObject } from '@/domain/events/rowValues';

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
  source: EventImageSource;
  isFallback: boolean;
}
