import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { DiscoveryFoundationRequest } from '@/services/discovery/discoveryFoundation';
import { buildFoundationScope, type DiscoveredPlace } from '@/services/discovery/foundationScope';

/**
 * Returns the requests for the events to search: those of the current city, and those of the city or days in the query.
 */
export function buildInventoryRequests(
  anchor: DiscoveredPlace,
  asked: SceneSearchLocation,
  userId: string | null,
): { here: DiscoveryFoundationRequest; there: DiscoveryFoundationRequest | null } {
  const { location, backendCityKey } = anchor;
  const { backendCityKey: askedKey, travelDateWindow: days } = asked;
  const isElsewhere = Boolean(askedKey && askedKey !== backendCityKey);
  return {
    here: { ...buildFoundationScope(anchor, userId), consumer: 'search' },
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
