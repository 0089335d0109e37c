import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { DiscoveryFoundationRequest } from '@/services/discovery/discoveryFoundation';
import type { DiscoveryFoundationScope } from '@/services/discovery/foundationScope';

interface DiscoveredCity extends Pick<
  DiscoveryFoundationScope,
  'location' | 'backendCityKey' | 'cityName' | 'lat' | 'lng' | 'bbox'
> {
  discoveryQueryMode?: DiscoveryFoundationScope['queryMode'];
  dateWindow?: { startDate: string; endDate: string } | null;
}

/** The events to search in: those of the city on screen, and those of the city or the days that a query names. */
export function buildInventoryRequests(
  anchor: DiscoveredCity,
  asked: SceneSearchLocation,
  userId: string | null,
): { here: DiscoveryFoundationRequest; there: DiscoveryFoundationRequest | null } {
  const { location, backendCityKey, cityName, dateWindow, discoveryQueryMode: queryMode } = anchor;
  const { backendCityKey: askedKey, travelDateWindow: days } = asked;
  const isElsewhere = Boolean(askedKey && askedKey !== backendCityKey);
  return {
    here: {
      location,
      backendCityKey,
      cityName,
      userId,
      queryMode,
      ...dateWindow,
      ...(queryMode === 'geo' && { lat: anchor.lat, lng: anchor.lng, bbox: anchor.bbox }),
      consumer: 'search',
    },
    there:
      isElsewhere || (days && askedKey)
        ? {
            location: {
              cityKey: askedKey ?? '',
              displayName: asked.cityName ?? '',
              timezone: resolveDiscoveryCityTimezone(askedKey),
              revision: location.revision,
            },
            backendCityKey: askedKey,
            cityName: asked.cityName,
            userId,
            ...days,
            consumer: 'search',
          }
        : null,
  };
}
