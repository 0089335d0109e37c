import {
  type CacheOptions,
  type CacheResult,
  getOrFetch,
  hydrateCachedFromPersist,
  readStaleMemoryCache,
} from '@/core/cache/appDataCache';
import { CACHE_TTL, hashDiscoveryBbox } from '@/core/cache/cacheKeys';
import type { LatLng } from '@/core/geo/distance';
import { endPerfTrace, type PerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import type { GlobalCityMapPoint, GlobalCountryRollup } from '@/domain/discovery/inventory/globalInventory';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { fetchGlobalCityMapPoints, loadGlobalCountryRollups } from '@/services/discovery/globalInventory';
import {
  fetchActiveWatchPlaces,
  fetchNearbyWatchPlacesForDiscovery,
} from '@/services/discovery/places/nearbyPlaces';

export const MAP_SPOTS_KEY_PREFIX = 'mapSpots:';

const GLOBAL_CITY_MAP_POINTS_CACHE_KEY = 'mapGlobal:cityMapPoints:v5';
const GLOBAL_COUNTRY_ROLLUPS_CACHE_KEY = 'mapGlobal:countryRollups:v6';

const LIFETIME = { ttlMs: CACHE_TTL.map, staleTtlMs: 2 * CACHE_TTL.map };

export type MapArea = LatLng & { bbox: BoundingBox };

export type MapSpotsQuery = {
  cityKey?: string | null;
  city?: string | null;
  limit: number;
  /** If set, loads the places around a point instead of a city's. */
  area?: MapArea | null;
};

export function buildMapSpotsCacheKey({ cityKey, area, limit }: MapSpotsQuery): string {
  return `${MAP_SPOTS_KEY_PREFIX}${cityKey || 'global'}:${area ? hashDiscoveryBbox(area.bbox) : 'city'}:${limit}`;
}

export function buildPlacePinDetailCacheKey(placeId: string): string {
  return `placeDetail:${placeId}`;
}

async function readRows<Row>(
  trace: PerfTrace,
  key: string,
  load: () => Promise<Row[]>,
  options?: CacheOptions<Row[]>,
) {
  const answer = await getOrFetch(key, load, { ...LIFETIME, persist: true, ...options });
  endPerfTrace(trace, { cacheHit: answer.cacheHit, rows: answer.data.length });
  return answer;
}

export function fetchCachedMapSpots(query: MapSpotsQuery): Promise<CacheResult<WatchPlace[]>> {
  const { cityKey, city, limit, area } = query;
  return readRows(startPerfTrace('map_spots_load', { cityKey }), buildMapSpotsCacheKey(query), () =>
    area
      ? fetchNearbyWatchPlacesForDiscovery({ ...area, limit })
      : fetchActiveWatchPlaces({ cityKey, city, limit, includeApprovedGeneralVenues: true }),
  );
}

export async function readLastKnownMapSpots(query: MapSpotsQuery): Promise<WatchPlace[]> {
  const key = buildMapSpotsCacheKey(query);
  const inMemory = readStaleMemoryCache<WatchPlace[]>(key, 4 * CACHE_TTL.map);
  return inMemory?.length ? inMemory : ((await hydrateCachedFromPersist<WatchPlace[]>(key)) ?? []);
}

export async function fetchCachedPlacePinDetail<Detail>(placeId: string, load: () => Promise<Detail | null>) {
  const trace = startPerfTrace('place_pin_detail_load', { screen: 'Map' });
  const answer = await getOrFetch(buildPlacePinDetailCacheKey(placeId), load, LIFETIME);
  endPerfTrace(trace, { cacheHit: answer.cacheHit, rows: answer.data ? 1 : 0 });
  return answer;
}

export function fetchCachedGlobalCityMapPoints(options?: CacheOptions<GlobalCityMapPoint[]>) {
  const trace = startPerfTrace('global_city_map_points_load');
  return readRows(trace, GLOBAL_CITY_MAP_POINTS_CACHE_KEY, fetchGlobalCityMapPoints, options);
}

export function fetchCachedGlobalCountryRollups(options?: CacheOptions<GlobalCountryRollup[]>) {
  const trace = startPerfTrace('global_country_rollups_load');
  return readRows(trace, GLOBAL_COUNTRY_ROLLUPS_CACHE_KEY, loadGlobalCountryRollups, options);
}
