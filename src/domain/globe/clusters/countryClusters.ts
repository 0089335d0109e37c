/*
 * Groups city clusters into one marker per country. Countries are compared by a canonical key, so
 * 'USA' and 'United States' end up together. Merging keeps the markers that it is given and fills
 * gaps with countries derived from active cities; building from cities alone runs the grouping and
 * then the same merge without further cities.
 */
import { groupBy, sumBy } from '@/core/values/lists';
import { atLeastZero } from '@/core/values/numbers';
import {
  type CityCluster,
  COUNTRY_CLUSTER_PREFIX,
  type CountryCluster,
  isCountryCluster,
} from '@/domain/map/clusters/mapClusters';

import { resolveMapClusterCoordinates } from '../countries/clusterCoordinates';
import { resolveCityClusterCountry } from '../countries/countryCities';
import { canonicalCountryKey, formatCountryDisplayName } from '../countries/countryNames';
import { type DiscoveryCityRow, NEUTRAL_CATEGORY } from './cityClusters';
import { countActivity, hasGlobeCountryFootprint, sortByActivity } from './clusterActivity';

/**
 * The name can stand in for a missing country because a country marker carries the country's name
 * in both fields.
 */
export const clusterCountryKey = ({ country, name }: Pick<CityCluster, 'country' | 'name'>) =>
  canonicalCountryKey(country ?? name);

export function aggregateCountryClustersFromCityData(
  cityClusters: readonly CityCluster[],
  discoveryCities: readonly DiscoveryCityRow[],
): CountryCluster[] {
  const placed = cityClusters.flatMap((city) => {
    // A country cluster is skipped, or it would be counted as one of its own cities.
    const country = isCountryCluster(city) ? null : resolveCityClusterCountry(city, discoveryCities);
    const position = resolveMapClusterCoordinates(city);
    return country && position ? { ...city, position, countryKey: canonicalCountryKey(country) } : [];
  });

  const countries = [...groupBy(placed, ({ countryKey }) => countryKey)].flatMap<CountryCluster>(
    ([key, cities]) => {
      // The marker sits on the busiest city, because an average of several cities could fall where
      // none of them is.
      const [busiest] = sortByActivity(cities);
      if (!busiest) return [];
      const name = formatCountryDisplayName(key);
      return {
        id: COUNTRY_CLUSTER_PREFIX + key.replace(/\s+/g, '-'),
        name,
        country: name,
        coordinates: [busiest.position.lat, busiest.position.lng],
        eventCount: sumBy(cities, ({ eventCount }) => atLeastZero(eventCount)),
        spotCount: sumBy(cities, ({ spotCount }) => atLeastZero(spotCount)),
        activeCityCount: cities.length,
        dominantCategory: NEUTRAL_CATEGORY,
      };
    },
  );
  // These markers don't have the supported flag, so a country needs at least one event or spot to
  // stay.
  return sortByActivity(countries.filter(hasGlobeCountryFootprint));
}

export function mergeGlobeCountryMarkers(
  markers: readonly CountryCluster[],
  discoveryCities: readonly DiscoveryCityRow[],
  cityClusters: readonly CityCluster[] = [],
): CountryCluster[] {
  // If two markers have the same country key, the later one is kept.
  const kept = new Map(
    markers
      .filter((marker) => isCountryCluster(marker) && hasGlobeCountryFootprint(marker))
      .map((marker) => [clusterCountryKey(marker), marker]),
  );
  // Inactive cities are removed before grouping, because activeCityCount is simply the size of the
  // group.
  const activeCities = cityClusters.filter((city) => countActivity(city) > 0);
  const seeded = aggregateCountryClustersFromCityData(activeCities, discoveryCities).filter(
    (country) => !kept.has(clusterCountryKey(country)),
  );
  return sortByActivity([...kept.values(), ...seeded]);
}

export function buildCountryClustersFromCityClusters(
  cityClusters: readonly CityCluster[],
  discoveryCities: readonly DiscoveryCityRow[],
): CountryCluster[] {
  return mergeGlobeCountryMarkers(
    aggregateCountryClustersFromCityData(cityClusters, discoveryCities),
    discoveryCities,
  );
}
