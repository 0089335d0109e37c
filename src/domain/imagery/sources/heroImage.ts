import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { eventToImageSelectInput } from '../eventImageSelection';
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
  const category = COMMUNITY_LIKE_CATEGORIES.includes(event.category) ? 'community' : event.category;
  return { ...eventToImageSelectInput(event), category, preferredImageUrl: event.image };
}
