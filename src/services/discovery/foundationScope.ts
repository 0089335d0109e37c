import { hashDiscoveryBbox } from '@/core/cache/cacheKeys';
import { firstNonBlank } from '@/core/text/trim';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import type { DiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import type { TravelDateWindow } from '@/domain/travel/travelModeState';

export type DiscoveryFoundationScope = {
  location: Pick<DiscoveryLocation, 'cityKey' | 'displayName' | 'timezone' | 'revision'>;
  /** Used instead of the location's city key, if given. */
  backendCityKey?: string | null;
  cityName?: string | null;
  userId?: string | null;
  startDate?: string | null;
  endDate?: string | null;
  queryMode?: 'geo' | 'city';
  lat?: number | null;
  lng?: number | null;
  bbox?: BoundingBox | null;
};

export type DiscoveredPlace = Omit<
  DiscoveryFoundationScope,
  'userId' | 'startDate' | 'endDate' | 'queryMode'
> & {
  discoveryQueryMode?: 'geo' | 'city';
  dateWindow?: TravelDateWindow | null;
};

/** Build scopes here, so that callers share one cached read. */
export function buildFoundationScope(
  { location, backendCityKey, cityName, dateWindow, lat, lng, bbox, ...place }: DiscoveredPlace,
  userId: string | null,
) {
  const { discoveryQueryMode: queryMode = 'city' } = place;
  const area = queryMode === 'geo' && { lat, lng, bbox };
  return { location, backendCityKey, cityName, userId, queryMode, ...dateWindow, ...area };
}

export const DISCOVERY_FOUNDATION_KEY_PREFIX = 'discoveryFoundation:v2:';

export function resolveFoundationCityKey({ backendCityKey, location }: DiscoveryFoundationScope): string {
  return resolveBackendCityKey(backendCityKey) ?? resolveBackendCityKey(location.cityKey) ?? '';
}

export function resolveFoundationDateWindow({
  startDate,
  endDate,
}: DiscoveryFoundationScope): TravelDateWindow | null {
  return startDate && endDate ? { startDate, endDate } : null;
}

/** If the format of this key changes, the app no longer finds the entries that are already stored on the device. */
export function buildDiscoveryFoundationCacheKey(scope: DiscoveryFoundationScope): string {
  const boxHash = scope.bbox ? hashDiscoveryBbox(scope.bbox) : 'none';
  return [
    DISCOVERY_FOUNDATION_KEY_PREFIX,
    firstNonBlank(scope.userId) ?? 'guest',
    resolveFoundationCityKey(scope) || 'global',
    scope.queryMode === 'geo' ? boxHash : 'city',
    scope.startDate ?? 'open',
    scope.endDate ?? 'open',
    resolveFoundationDateWindow(scope) ? (firstNonBlank(scope.location.timezone) ?? 'unknown') : 'all-zones',
  ].join(':');
}
