/*
 * Turns a list of events into map clusters, one for each named area, ordered by activity. Events
 * are grouped under the most specific of their areas that has a display name, and each group
 * becomes a cluster at the mean position of its events.
 */
import { groupBy, isPresent, sumBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getMapAreaDisplayName } from '@/domain/geography/markets/marketAreas';
import { dominantCategoryFromEvents, meanPosition } from '@/domain/globe/clusters/cityClusters';
import { sortByActivity } from '@/domain/globe/clusters/clusterActivity';

import { AREA_CLUSTER_PREFIX, type CityCluster } from './mapClusters';

function resolveAreaKey({ neighborhoodKey, boroughKey, cityKey }: DiscoveryEvent): string | undefined {
  // The order sets the preference. A key without a display name is passed over, so an event with
  // an unnamed neighborhood in a named borough counts for the borough.
  return [neighborhoodKey, boroughKey, cityKey].filter(isPresent).find(getMapAreaDisplayName);
}

export function buildNeighborhoodClusters(events: readonly DiscoveryEvent[]): CityCluster[] {
  const clusters = [...groupBy(events, resolveAreaKey)].flatMap<CityCluster>(([areaKey, members]) => {
    const name = getMapAreaDisplayName(areaKey);
    const position = meanPosition(members, []);
    // A group without a key, a name or a position gives no cluster, and its events then appear in
    // no count.
    if (!areaKey || !name || !position) return [];
    return {
      id: AREA_CLUSTER_PREFIX + areaKey,
      // Don't use the city's key: the cluster would then show the city's name.
      cityKey: areaKey,
      name,
      coordinates: [position.lat, position.lng],
      eventCount: members.length,
      liveCount: sumBy(members, ({ hereNowCount = 0 }) => hereNowCount),
      dominantCategory: dominantCategoryFromEvents(members),
    };
  });
  return sortByActivity(clusters);
}
