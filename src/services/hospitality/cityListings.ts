import type { BackendResult } from '@/core/backend/result';
import { type CacheOptions, getCached, getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';

import { fetchHospitalityEventsForCity, HOSPITALITY_PAGE_SIZE } from './hospitalityEvents';

export type CityListings = BackendResult<HospitalityEvent[]>;

function buildCityListingsCacheKey(viewerId: string | null, cityKey: string): string {
  return `events:hospitality:${JSON.stringify([viewerId, cityKey, HOSPITALITY_PAGE_SIZE, 0])}`;
}

export function peekCityListings(viewerId: string | null, cityKey: string): HospitalityEvent[] | null {
  const listings = getCached<CityListings>(buildCityListingsCacheKey(viewerId, cityKey));
  return listings?.ok ? listings.data : null;
}

export async function getCityListings(
  viewerId: string | null,
  cityKey: string,
  options: Pick<CacheOptions<CityListings>, 'forceRefresh' | 'onBackgroundRefresh'> = {},
): Promise<CityListings> {
  const startedAt = Date.now();
  const { data, ...origin } = await getOrFetch(
    buildCityListingsCacheKey(viewerId, cityKey),
    () => fetchHospitalityEventsForCity({ cityKey, forceRefresh: options.forceRefresh }),
    {
      ...options,
      ttlMs: CACHE_TTL.events,
      staleTtlMs: 4 * CACHE_TTL.events,
      shouldCache: (result) => result.ok,
    },
  );
  logPerfMetric('hospitality_discovery_read', {
    ...origin,
    cityKey,
    durationMs: Date.now() - startedAt,
    rowCount: data.ok ? data.data.length : 0,
  });
  return data;
}
