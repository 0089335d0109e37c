import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { firstNonBlank, trimToLowerCase } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { DISCOVERY_COMPACT_PICKER_LIMIT as PAGE_SIZE } from '@/domain/discovery/discoveryLimits';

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

type Places = { places: WatchPlaceOption[]; hasMore: boolean };

export async function fetchWatchPlacePages(
  params: WatchPlaceQueryParams,
  pages: number,
): Promise<BackendResult<Places>> {
  const places: WatchPlaceOption[] = [];
  for (let page = 0; page < pages; page += 1) {
    const next = await fetchCachedWatchPlaceOptions({ ...params, offset: page * PAGE_SIZE });
    if (!next.ok) return next;
    places.push(...next.data);
    if (next.data.length < PAGE_SIZE) return createBackendSuccess({ places, hasMore: false });
  }
  return createBackendSuccess({ places, hasMore: true });
}
