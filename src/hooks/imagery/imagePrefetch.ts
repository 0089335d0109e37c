import { prefetchSceneImages } from '@design/media/SceneImage';

import { trimToNull } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { isPresent, unique } from '@/core/values/lists';
import { keepNewest } from '@/core/values/memory';
import { clamp } from '@/core/values/numbers';
import {
  type ImageDisplaySize,
  isLocalOrAssetImageUri,
  resizedImageUrl,
} from '@/domain/imagery/imageResizing';
import type { ImageSource } from '@/domain/imagery/imageSource';
import { type EventCardImageInput, selectEventCardImage } from '@/domain/imagery/sources/eventImageSources';
import type { EventDetailHeroInput } from '@/domain/imagery/sources/heroImage';

export const DEFAULT_UPCOMING_CARD_IMAGE_PREFETCH_COUNT = 3;
const MAX_UPCOMING_CARD_IMAGE_PREFETCH_COUNT = 4;
const CARD_IMAGE_PREFETCH_RECHECK_MS = 5 * MINUTE_MS;
const MAX_TRACKED_CARD_IMAGE_PREFETCH_URLS = 256;

/** The pictures that were requested lately, by address. None is requested again before its `until` time. */
const claims = new Map<string, { until: number }>();

export function remoteHttpUriFromImageSource(source: ImageSource | undefined): string | null {
  if (Array.isArray(source)) return remoteHttpUriFromImageSource(source[0]);
  const uri = typeof source === 'object' ? trimToNull(source.uri) : null;
  return uri && /^https?:/i.test(uri) && !isLocalOrAssetImageUri(uri) ? uri : null;
}

export function collectUpcomingCardImageUrls(
  sources: readonly ImageSource[],
  limit = DEFAULT_UPCOMING_CARD_IMAGE_PREFETCH_COUNT,
): string[] {
  const urls = sources.map(remoteHttpUriFromImageSource).filter(isPresent);
  const sized = unique(urls.map((url) => resizedImageUrl(url, 'card') ?? url));
  return sized.slice(0, clamp(limit, 0, MAX_UPCOMING_CARD_IMAGE_PREFETCH_COUNT));
}

async function fetchOrRelease(batch: string[], claim: object): Promise<void> {
  try {
    if (await prefetchSceneImages(batch)) return;
  } catch {
    // Ignore errors, because the picture also loads when it is rendered.
  }
  for (const url of batch) if (claims.get(url) === claim) claims.delete(url);
}

export function prefetchRemoteImageUrls(urls: readonly string[]): string[] {
  const now = Date.now();
  const claim = { until: now + CARD_IMAGE_PREFETCH_RECHECK_MS };
  const batch = unique(urls).filter((url) => url && (claims.get(url)?.until ?? 0) <= now);
  for (const url of batch) keepNewest(claims, MAX_TRACKED_CARD_IMAGE_PREFETCH_URLS, url, claim);
  if (batch.length > 0) void fetchOrRelease(batch, claim);
  return batch;
}

export function prefetchUpcomingCardImages(sources: readonly ImageSource[], limit?: number): string[] {
  return prefetchRemoteImageUrls(collectUpcomingCardImageUrls(sources, limit));
}

export function prefetchEventCardImage(card: EventCardImageInput, size: ImageDisplaySize = 'card'): void {
  const url = trimToNull(selectEventCardImage(card).url);
  if (url) prefetchRemoteImageUrls([resizedImageUrl(url, size) ?? url]);
}

export function prefetchEventDetailHeroImage(hero: EventDetailHeroInput): void {
  prefetchEventCardImage(hero, 'hero');
}
