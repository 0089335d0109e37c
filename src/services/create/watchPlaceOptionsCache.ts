import type { BackendResult } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';

import { fetchWatchPlaceOptions, type WatchPlaceOption, type WatchPlaceQueryParams } from './pickerOptions';

const STALE_MS = 5 * MINUTE_MS;

function cacheKeyOf({
  cityKey,
  cityName,
  searchTerm,
  offset = 0,
  ...fallback
}: WatchPlaceQueryParams): string {
  const city = firstNonBlank(cityKey, cityName) ?? 'global';
  const elsewhere = firstNonBlank(fallback.fallbackCityKey, fallback.fallbackCityName) ?? '_';
  return ['create:places', city, trimToLowerCase(searchTerm) || '_', offset, elsewhere].join(':');
}

/** A picker that opens again shows its last answer at once, also after a restart. */
export async function fetchCachedWatchPlaceOptions(
  params: WatchPlaceQueryParams,
): Promise<BackendResult<WatchPlaceOption[]>> {
  const { data } = await getOrFetch(cacheKeyOf(params), () => fetchWatchPlaceOptions(params), {
    ttlMs: CACHE_TTL.createOptions,
    staleTtlMs: STALE_MS,
    persist: true,
    shouldCache: ({ ok }) => ok,
  });
  return data;
}
