import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import type { ImageSource } from '../imageSource';
import {
  type EventCardImageInput,
  type FallbackOption,
  resolveEventCardImageSource,
} from './eventImageSources';

export type EventDetailHeroInput = EventCardImageInput & { eventId: string };

const COMMUNITY_LIKE_CATEGORIES = ['art', 'fan_zone', 'festival'];

export function resolveEventDetailHeroImageSource(
  hero: EventDetailHeroInput,
  options?: FallbackOption,
): ImageSource {
  return resolveEventCardImageSource(hero, { ...options, displaySize: 'hero' });
}

export function homeEventToDetailHeroInput(event: DiscoveryEvent): EventDetailHeroInput {
  const { id, title, category, tags, image, venue, sourcePayload } = event;
  return {
    eventId: id,
    title,
    category: COMMUNITY_LIKE_CATEGORIES.includes(category) ? 'community' : category,
    tags,
    imageUrl: image,
    preferredImageUrl: image,
    venueImageUrl: venue.image,
    placeImageUrl: venue.image,
    sourcePayload,
    isWorldCup: sourcePayload?.is_world_cup_event === true,
  };
}
