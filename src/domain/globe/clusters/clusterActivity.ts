/*
 * Reduces event and spot counts to one activity number, by which clusters are sorted, scored and
 * judged worth showing.
 */
import { sortByDescending } from '@/core/values/lists';
import { atLeastZero } from '@/core/values/numbers';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';

export type ActivityCounts = { eventCount?: number; spotCount?: number };

/** Keyed by city key. */
export type CityMetrics = ReadonlyMap<string, Required<ActivityCounts>>;

export function countActivity({ eventCount, spotCount }: ActivityCounts): number {
  return atLeastZero(eventCount) + atLeastZero(spotCount);
}

export function sortByActivity<Item extends ActivityCounts>(items: Iterable<Item>): Item[] {
  return sortByDescending(items, countActivity);
}

export function clusterEnergyScore(cluster: CityCluster): number {
  return countActivity(cluster) + atLeastZero(cluster.pulseScore);
}

export function globeClusterBadgeCount(eventCount?: number, spotCount?: number): number | undefined {
  // Gives the events if there are some, otherwise the spots, but not their sum: 3 and 4 give 3,
  // and 0 and 4 give 4. Without either, it gives undefined rather than 0.
  return atLeastZero(eventCount) || atLeastZero(spotCount) || undefined;
}

export function hasGlobeCountryFootprint(
  country: ActivityCounts & { isSupportedMatchdayCountry?: boolean },
): boolean {
  return country.isSupportedMatchdayCountry === true || countActivity(country) >= 1;
}
