/*
 * Reduces the discovery anchor, or a city the member drilled into, to the scope that the map's
 * reads take. The memo depends on single fields, so a new anchor object with the same values keeps
 * the same scope object.
 */
import { useMemo } from 'react';

import { isFiniteNumber } from '@/core/values/read';
import type { MapDrillTarget } from '@/domain/globe/cityFocus';
import { normalizeMapCityKey } from '@/domain/map/data/foundationScope';
import { resolveActiveTravelInventoryDateWindow } from '@/domain/travel/travelDiscovery';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import type { LocalMapScope } from '@/services/map/localMapFoundation';

export function useMapScope(anchor: DiscoveryAnchor, drillTarget: MapDrillTarget | null): LocalMapScope {
  const userId = useSessionOwnerId();
  const { location, backendCityKey, cityName, discoveryQueryMode, lat, lng, bbox } = anchor;
  const { travelModeDiscoveryActive: discoveryActive, dateWindow } = anchor;

  return useMemo(() => {
    // A drilled city replaces the anchor's city, area and dates, so it is read as a whole city
    // even during a trip. `location` still comes from the anchor.
    if (drillTarget) {
      return { userId, location, backendCityKey: drillTarget.backendCityKey, cityName: drillTarget.cityName };
    }
    // The finite checks let a latitude or longitude of 0 through, which a plain truth test would
    // reject.
    const isArea = discoveryQueryMode === 'geo' && isFiniteNumber(lat) && isFiniteNumber(lng) && bbox;
    return {
      userId,
      location,
      backendCityKey: normalizeMapCityKey(backendCityKey) ?? '',
      cityName,
      area: isArea ? { lat, lng, bbox } : null,
      dateWindow: resolveActiveTravelInventoryDateWindow({ discoveryActive, dateWindow }),
    };
  }, [
    userId,
    location,
    drillTarget,
    backendCityKey,
    cityName,
    discoveryQueryMode,
    lat,
    lng,
    bbox,
    discoveryActive,
    dateWindow,
  ]);
}
