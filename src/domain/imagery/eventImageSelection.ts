import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { JsonObject } from '@/domain/events/rowValues';

import type { ImageSource } from './imageSource';

export interface EventImageSelectInput {
  eventId?: string | null;
  title?: string | null;
  description?: string | null;
  category?: string | null;
  tags?: string[];
  sourceName?: string | null;
  imageUrl?: string | null;
  artistImageUrl?: string | null;
  venueImageUrl?: string | null;
  placeImageUrl?: string | null;
  sourcePayload?: JsonObject | null;
  isWorldCup?: boolean;
  /** `cityKey` and `fallbackImageKey` have no effect. Callers may still pass them. */
  cityKey?: string | null;
  fallbackImageKey?: string | null;
  /** `teamCode` and `countryCode` help to select a matchday card. */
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
  /** Always set if `url` is null. */
  bundledImage?: ImageSource;
  source: EventImageSource;
  isFallback: boolean;
}

export function eventToImageSelectInput(event: DiscoveryEvent): EventImageSelectInput & { eventId: string } {
  const { id, title, category, tags, image, venue, sourcePayload } = event;
  return {
    eventId: id,
    title,
    category,
    tags,
    imageUrl: image,
    venueImageUrl: venue.image,
    placeImageUrl: venue.image,
    sourcePayload,
    isWorldCup: sourcePayload?.is_world_cup_event === true,
  };
}
