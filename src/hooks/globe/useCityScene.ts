import { useMemo } from 'react';

import { dominantCategoryFromEvents } from '@/domain/globe/clusters/cityClusters';
import { countActivity } from '@/domain/globe/clusters/clusterActivity';
import { getCityPulseRollup } from '@/domain/globe/pulse/pulseRollups';
import { resolveGlobeCityKey } from '@/domain/globe/selection/cityVisibility';
import {
  attachHotAreasToClusters,
  filterMeaningfulHotAreas,
  resolveHotAreaRegion,
} from '@/domain/globe/sheets/hotAreas';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchLocalMapFoundationData } from '@/services/map/localMapFoundation';

import { useSessionOwnerId } from '../auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '../discovery/useDiscoveryCityAnchor';

/** Loads the data of a city's sheet on the globe. This also fills the cache of the city's map, so that it opens faster. */
export function useCityScene(cluster: CityCluster) {
  const { location } = useDiscoveryCityAnchor();
  const userId = useSessionOwnerId();
  const cityKey = resolveGlobeCityKey(cluster);
  const cityName = cluster.name;
  const scope = countActivity(cluster) > 0 ? JSON.stringify([cityKey, userId]) : null;

  // If this fails, the sheet just leaves out the areas.
  const { value: loaded } = useScopedValue(scope, () =>
    fetchLocalMapFoundationData({ backendCityKey: cityKey, cityName, location, userId }),
  );

  return useMemo(() => {
    const inventory = loaded ?? { events: [], spots: [] };
    const category = dominantCategoryFromEvents(inventory.events);
    const [city = cluster] = attachHotAreasToClusters({
      ...inventory,
      clusters: [{ ...cluster, cityKey, dominantCategory: category }],
    });
    return {
      hotAreas: filterMeaningfulHotAreas(city.hotAreas ?? [], city.name),
      /**
       * False if only some of a busy city's events were loaded, because then the events of an area can't be counted.
       */
      areAreasCounted: inventory.events.length >= cluster.eventCount,
      pulse: getCityPulseRollup(city),
      category,
      categoryEventCount: inventory.events.filter((event) => event.category === category).length,
      regionOfArea: (areaId: string) => resolveHotAreaRegion(areaId, inventory),
    };
  }, [loaded, cluster, cityKey]);
}
