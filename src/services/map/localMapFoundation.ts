import { getCached, invalidateCacheAsync } from '@/core/cache/appDataCache';
import { endPerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import {
  DISCOVERY_MAP_GLOBAL_SPOTS_MAX,
  DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import type { WatchPlace } from '@/domain/places/watchPlace';
import type { TravelDateWindow } from '@/domain/travel/travelModeState';
import { getDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import type { DiscoveryFoundationScope } from '@/services/discovery/foundationScope';

import {
  buildMapSpotsCacheKey,
  fetchCachedMapSpots,
  MAP_SPOTS_KEY_PREFIX,
  type MapArea,
  type MapSpotsQuery,
  readLastKnownMapSpots,
} from './mapCaches';

export type LocalMapScope = {
  backendCityKey: string;
  cityName: string;
  userId: string | null;
  location: DiscoveryFoundationScope['location'];
  area?: MapArea | null;
  dateWindow?: TravelDateWindow | null;
};

export function toMapSpotsQuery({ backendCityKey, cityName, area }: LocalMapScope): MapSpotsQuery {
  const limit = backendCityKey ? DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT : DISCOVERY_MAP_GLOBAL_SPOTS_MAX;
  return { cityKey: backendCityKey, city: backendCityKey && cityName, limit, area };
}

export async function fetchLocalMapEvents(
  { area, dateWindow, ...city }: LocalMapScope,
  forceRefresh = false,
) {
  const trace = startPerfTrace('map_pins_load', { screen: 'Map', cityKey: city.backendCityKey });
  const geo = area && { ...area, queryMode: 'geo' as const };
  const answer = await getDiscoveryFoundation({
    ...city,
    ...dateWindow,
    ...geo,
    consumer: 'map',
    forceRefresh,
  });
  const { events, cacheHit, source, usedRecovery } = answer;
  endPerfTrace(trace, { rows: events.length, cacheHit, source, usedRecovery });
  return answer;
}

/**
 * An empty result is more often an error than an empty city. So a cached empty result is requested again, and an empty
 * response doesn't replace the last known places.
 */
export async function fetchLocalMapSpots(scope: LocalMapScope): Promise<WatchPlace[]> {
  const query = toMapSpotsQuery(scope);
  if (getCached<WatchPlace[]>(buildMapSpotsCacheKey(query))?.length === 0)
    await invalidateCacheAsync(MAP_SPOTS_KEY_PREFIX);

  const held = readLastKnownMapSpots(query);
  const { data } = await fetchCachedMapSpots(query);
  return data.length > 0 ? data : held;
}

export async function fetchLocalMapFoundationData(scope: LocalMapScope) {
  const [foundation, spots] = await Promise.all([
    fetchLocalMapEvents(scope),
    fetchCachedMapSpots(toMapSpotsQuery(scope)),
  ]);
  return {
    events: foundation.events,
    eventsSync: foundation.sync,
    spots: spots.data,
    cacheHit: foundation.cacheHit && spots.cacheHit,
  };
}

/** Ignores errors, because the map loads the data again. */
export function warmLocalMapFoundationCache(scope: LocalMapScope): void {
  fetchLocalMapFoundationData(scope).catch(() => undefined);
}
