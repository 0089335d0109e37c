import { useMemo } from 'react';

import { DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT } from '@/domain/discovery/discoveryLimits';
import { dominantCategoryFromEvents } from '@/domain/globe/clusters/cityClusters';
import { countActivity } from '@/domain/globe/clusters/clusterActivity';
import { resolveGlobeCityKey } from '@/domain/globe/selection/cityVisibility';
import { buildHotAreasForCity, filterMeaningfulHotAreas } from '@/domain/globe/sheets/hotAreas';
import type { CityCluster } from '@/domain/map/mapClusters';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { getDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';

import { useSessionOwnerId } from '../auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '../discovery/useDiscoveryCityAnchor';

/** A city's busiest areas and leading category. Its events are then in the cache when its map is opened. */
export function useCityScene(cluster: CityCluster) {
  const { location } = useDiscoveryCityAnchor();
  const userId = useSessionOwnerId();
  const cityKey = resolveGlobeCityKey(cluster);
  const cityName = cluster.name;
  const scope = countActivity(cluster) > 0 ? JSON.stringify([cityKey, userId]) : null;

  // The sheet is complete without its areas, so a failure only leaves them out.
  const { value: loaded } = useScopedValue(scope, async () => {
    const [{ events }, spots] = await Promise.all([
      getDiscoveryFoundation({ consumer: 'map', backendCityKey: cityKey, cityName, location, userId }),
      fetchActiveWatchPlaces({ cityKey, city: cityName, limit: DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT }),
    ]);
    return { cityKey, events, spots };
  });

  return useMemo(() => {
    const inventory = loaded ?? { cityKey, events: [], spots: [] };
    const category = dominantCategoryFromEvents(inventory.events);
    return {
      hotAreas: filterMeaningfulHotAreas(buildHotAreasForCity(inventory), cityName),
      category,
      categoryEventCount: inventory.events.filter((event) => event.category === category).length,
    };
  }, [loaded, cityKey, cityName]);
}
