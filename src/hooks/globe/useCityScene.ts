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

/** A city's busiest areas and leading category. Its events and places are then in the cache when its map is opened. */
export function useCityScene(cluster: CityCluster) {
  const { location } = useDiscoveryCityAnchor();
  const userId = useSessionOwnerId();
  const cityKey = resolveGlobeCityKey(cluster);
  const cityName = cluster.name;
  const scope = countActivity(cluster) > 0 ? JSON.stringify([cityKey, userId]) : null;

  // The sheet is complete without its areas, so a failure only leaves them out.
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
      /** Only some of a busy city's events are read, which is too few to count those of an area. */
      areAreasCounted: inventory.events.length >= cluster.eventCount,
      pulse: getCityPulseRollup(city),
      category,
      categoryEventCount: inventory.events.filter((event) => event.category === category).length,
      regionOfArea: (areaId: string) => resolveHotAreaRegion(areaId, inventory),
    };
  }, [loaded, cluster, cityKey]);
}
