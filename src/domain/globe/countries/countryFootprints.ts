/*
 * Raises a country's event and spot counts to at least the sums over its top cities, and keeps the
 * earlier counts as raw values.
 */
import { sumBy } from '@/core/values/lists';
import {
  type CountryCluster,
  type CountryRollupCity,
  isCountryCluster,
} from '@/domain/map/clusters/mapClusters';

type CityCounts = Pick<CountryRollupCity, 'eventCount' | 'watchSpotCount'>;
type CountryFootprint = { eventCount: number; spotCount: number };

/** A country never shows less than its top cities add up to. */
export function normalizeCountryActivityFootprint({
  eventCount,
  spotCount,
  topCities = [],
}: CountryFootprint & { topCities?: readonly CityCounts[] }): CountryFootprint {
  // A negative city count is taken as 0, so it can't lower the sum: 5, -2 and 3 add up to 8.
  const sumOf = (field: keyof CityCounts) => sumBy(topCities, (city) => Math.max(0, city[field]));
  return {
    eventCount: Math.max(eventCount, sumOf('eventCount')),
    spotCount: Math.max(spotCount, sumOf('watchSpotCount')),
  };
}

export function applyCountryFootprintMinimums(
  cluster: CountryCluster,
  topCities?: readonly CityCounts[],
): CountryCluster {
  if (!isCountryCluster(cluster)) return cluster;
  // Raw counts already on the cluster are kept. A second pass would otherwise record the raised
  // counts as raw.
  const { eventCount, spotCount = 0, rawEventCount = eventCount, rawSpotCount = spotCount } = cluster;
  return {
    ...cluster,
    rawEventCount,
    rawSpotCount,
    ...normalizeCountryActivityFootprint({ eventCount, spotCount, topCities }),
  };
}
