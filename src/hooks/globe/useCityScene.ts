import { useEffect, useMemo, useState } from 'react';

import { DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT } from '@/domain/discovery/discoveryLimits';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { dominantCategoryFromEvents } from '@/domain/globe/clusters/cityClusters';
import { countActivity } from '@/domain/globe/clusters/clusterActivity';
import { resolveGlobeCityKey } from '@/domain/globe/selection/cityVisibility';
import { buildHotAreasForCity, filterMeaningfulHotAreas } from '@/domain/globe/sheets/hotAreas';
import type { CityCluster } from '@/domain/map/mapClusters';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { getDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';

import { useSessionOwnerId } from '../auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '../discovery/useDiscoveryCityAnchor';

type Inventory = { cityKey: string; events: DiscoveryEvent[]; spots: WatchPlace[] };

/** A city's busiest areas and leading category. Its events are then in the cache when its map is opened. */
export function useCityScene(cluster: CityCluster) {
  const { location } = useDiscoveryCityAnchor();
  const userId = useSessionOwnerId();
  const [loaded, setLoaded] = useState<Inventory>();
  const cityKey = resolveGlobeCityKey(cluster);
  const cityName = cluster.name;
  const hasListings = countActivity(cluster) > 0;

  useEffect(() => {
    if (!hasListings) return undefined;
    let isCurrent = true;
    // The sheet is complete without its areas, so a failure only leaves them out.
    Promise.all([
      getDiscoveryFoundation({ consumer: 'map', backendCityKey: cityKey, cityName, location, userId }),
      fetchActiveWatchPlaces({ cityKey, city: cityName, limit: DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT }),
    ]).then(
      ([{ events }, spots]) => isCurrent && setLoaded({ cityKey, events, spots }),
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [hasListings, cityKey, cityName, location, userId]);

  return useMemo(() => {
    const inventory = loaded?.cityKey === cityKey ? loaded : { cityKey, events: [], spots: [] };
    const category = dominantCategoryFromEvents(inventory.events);
    return {
      hotAreas: filterMeaningfulHotAreas(buildHotAreasForCity(inventory), cityName),
      category,
      categoryEventCount: inventory.events.filter((event) => event.category === category).length,
    };
  }, [loaded, cityKey, cityName]);
}
