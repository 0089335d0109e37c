/*
 * Supplies the totals and the city names for a country's sheet. The totals draw on rollups, the
 * country's cluster and its listed cities, and `countrySheetHasInventory` then tells from them
 * whether the country has anything at all. Planned cities come from a fixed table or, for
 * countries outside it, from names that the caller offers.
 */
import { sumBy } from '@/core/values/lists';
import { atLeastZero } from '@/core/values/numbers';
import { joinLine } from '@/domain/events/labels/displayText';
import type { CityCluster, CountryCluster, CountryRollup } from '@/domain/map/clusters/mapClusters';

import { findCountryRollup } from '../countries/countryCities';
import { canonicalCountryKey } from '../countries/countryNames';

export type CountrySheetHeaderTotals = {
  eventCount: number;
  watchSpotCount: number;
  /**
   * Tells whether a rollup was found, not which source supplied the numbers.
   */
  source: 'global_country_rollups' | 'country_cluster';
};

const MAX_FALLBACK_CITIES = 5;

/**
 * Each key must have the form that `canonicalCountryKey` returns, or its entry is never found.
 */
const PLANNED_CITIES = new Map([
  ['canada', ['Toronto', 'Montréal', 'Vancouver']],
  ['mexico', ['Mexico City', 'Guadalajara', 'Monterrey', 'Tijuana']],
  ['brazil', ['São Paulo', 'Rio de Janeiro']],
  ['colombia', ['Bogotá', 'Medellín']],
  ['argentina', ['Buenos Aires']],
  ['united kingdom', ['London', 'Manchester']],
  ['spain', ['Madrid', 'Barcelona']],
  ['france', ['Paris']],
  ['germany', ['Berlin']],
  ['japan', ['Tokyo']],
  ['portugal', ['Lisbon']],
  ['italy', ['Rome', 'Milan']],
  ['netherlands', ['Amsterdam']],
  ['australia', ['Sydney', 'Melbourne']],
]);

/**
 * Each count is raised to at least zero before adding, so that one city can't reduce the sum of
 * the others.
 */
const sumEvents = (cities: readonly CityCluster[]) =>
  sumBy(cities, ({ eventCount }) => atLeastZero(eventCount));
const sumSpots = (cities: readonly CityCluster[]) => sumBy(cities, ({ spotCount }) => atLeastZero(spotCount));

/** Uses the highest total of all sources, so that the header never shows less than the sum of the cities below it. */
export function resolveCountrySheetHeaderTotals(input: {
  networkRollups: readonly CountryRollup[];
  effectiveRollups: readonly CountryRollup[];
  countryName: string;
  cluster: CountryCluster;
  topCities: readonly CityCluster[];
}): CountrySheetHeaderTotals {
  const { cluster, topCities } = input;
  // A list without this country adds nothing. If both lists have it, both rollups take part in the
  // comparison.
  const rollups = [input.networkRollups, input.effectiveRollups].flatMap(
    (list) => findCountryRollup(list, input.countryName) ?? [],
  );
  // Events and spots are compared separately, so they may come from different sources. With 7
  // events in the cluster, 10 in the cities and no rollup, the header shows 10.
  return {
    eventCount: Math.max(
      cluster.eventCount,
      sumEvents(topCities),
      ...rollups.map(({ eventCount }) => eventCount),
    ),
    watchSpotCount: Math.max(
      cluster.spotCount ?? 0,
      sumSpots(topCities),
      ...rollups.map(({ watchSpotCount }) => watchSpotCount),
    ),
    source: rollups.length > 0 ? 'global_country_rollups' : 'country_cluster',
  };
}

export function countrySheetHasInventory({ eventCount, watchSpotCount }: CountrySheetHeaderTotals): boolean {
  return eventCount > 0 || watchSpotCount > 0;
}

export function resolvePlannedCitiesForCountry(
  countryName: string,
  fallbackNames: readonly string[] = [],
): string[] {
  const planned = PLANNED_CITIES.get(canonicalCountryKey(countryName));
  // Copies the list, so that callers can't change the shared table.
  if (planned) return [...planned];
  // The limit of 5 applies only to these names. It counts after blanks are removed, so blanks take
  // up no places.
  return fallbackNames
    .map((name) => name.trim())
    .filter(Boolean)
    .slice(0, MAX_FALLBACK_CITIES);
}

export function formatPlannedCitiesLine(names: readonly string[]): string {
  return joinLine(...names);
}
