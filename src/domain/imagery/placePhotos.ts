/*
 * Finds an address that can be shown as a real photo of a place. The place's marks are checked
 * before its addresses.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { type JsonObject } from '@/domain/events/rowValues';

import { isRemoteFallbackMediaSource } from './imageSource';
import { normalizeTicketmasterImageUrl } from './ticketmasterImages';

const FALLBACK_MARKS = new Set([
  'ai_generated',
  'category_fallback',
  'curated_fallback',
  'fallback',
  'generated',
  'generic_fallback',
]);

export function isAiGeneratedPlaceImageUrl(url: string): boolean {
  return url.includes('/event-images/ai-generated/');
}

export function isRealPlacePhotoUrl(url: string): boolean {
  return !isRemoteFallbackMediaSource(url) && !isAiGeneratedPlaceImageUrl(url);
}

export function resolvePlaceDisplayImageUrl(place: JsonObject | null | undefined): string | null {
  if (!place || place.image_is_fallback === true) return null;
  const marks = [place.image_source, place.image_source_type, place.image_provenance];
  // One mark in any of the three fields rules out both addresses. Case and outer spaces don't
  // matter.
  if (marks.some((mark) => FALLBACK_MARKS.has(trimToLowerCase(mark)))) return null;

  // Each address is judged after normalizing, and the second still has a chance if the first is
  // refused. `image_url` goes first here, while `readPlaceImageUrl` prefers the hero.
  const urls = [place.image_url, place.hero_image_url].map(normalizeTicketmasterImageUrl);
  return urls.find((url) => url && isRealPlacePhotoUrl(url)) ?? null;
}
