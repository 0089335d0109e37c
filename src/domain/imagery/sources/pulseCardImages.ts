import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

import { type CanonicalEventImageInput, resolveEventImage } from '../resolveEventImage';
import { type EventCardImageInput, toCanonicalEventImageInput } from './eventImageSources';

export function pulseCardToEventImageInput(
  card: PulseCard,
  overrides?: EventCardImageInput,
): EventCardImageInput {
  return {
    eventId: card.eventId,
    title: card.title,
    category: card.category,
    tags: card.tags,
    imageUrl: card.imageUrl,
    venueImageUrl: card.venueImageUrl,
    placeImageUrl: card.placeImageUrl,
    sourcePayload: card.sourcePayload,
    fallbackImageKey: card.fallbackImageKey,
    isWorldCup: card.isWorldCup,
    ...overrides,
  };
}

export function pulseCardToCanonicalImageInput(
  card: PulseCard,
  overrides?: CanonicalEventImageInput,
): CanonicalEventImageInput {
  return { ...toCanonicalEventImageInput(pulseCardToEventImageInput(card)), ...overrides };
}

export function applyResolvedImageToPulseCard(
  card: PulseCard,
  overrides?: CanonicalEventImageInput,
): PulseCard {
  const { url } = resolveEventImage(pulseCardToCanonicalImageInput(card, overrides));
  return url && url !== card.imageUrl ? { ...card, imageUrl: url } : card;
}
