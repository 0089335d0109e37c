/*
 * Chooses the cover of an event: its own image, returned as a URL without a key, or else a
 * fallback from the catalog, returned as a key without a URL.
 */
import { selectDeterministicFallbackImage } from '@/domain/imagery/catalog/fallbackPick';
import type { FallbackPickInput } from '@/domain/imagery/catalog/fallbackPickContext';
import { normalizeTicketmasterImageUrl } from '@/domain/imagery/ticketmasterImages';

type CoverInput = Omit<FallbackPickInput, 'entityId' | 'category'> & {
  id: string;
  eventCategory?: string | null;
  imageUrl?: string | null;
  imageIsFallback?: boolean | null;
};

type CoverChoice = { fallbackImageKey: string | null; imageUrl: string | null; imageIsFallback: boolean };

export function assignEventFallbackImage({
  id,
  eventCategory,
  imageUrl,
  imageIsFallback,
  ...context
}: CoverInput): CoverChoice {
  const ownUrl = normalizeTicketmasterImageUrl(imageUrl);
  // A URL that is marked as a fallback isn't the event's own image, so it is dropped and a
  // fallback is picked again.
  if (ownUrl && !imageIsFallback) return { fallbackImageKey: null, imageUrl: ownUrl, imageIsFallback: false };

  const { key } = selectDeterministicFallbackImage({ ...context, entityId: id, category: eventCategory });
  return { fallbackImageKey: key, imageUrl: null, imageIsFallback: true };
}
