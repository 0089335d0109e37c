import { trimToLowerCase } from '@/core/text/trim';
import { sortByDescending, sumBy, unique, uniqueBy } from '@/core/values/lists';
import { atLeastZero } from '@/core/values/numbers';
import {
  getSupportedCity,
  listSupportedCities,
  resolveCatalogParentCityKey,
} from '@/domain/geography/supportedCities';
import { type CityCluster, isCountryCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

import { countActivity } from './clusters/clusterActivity';
import { resolveGlobeCityKey } from './selection/cityVisibility';

const hasListings = (cluster: CityCluster) =>
  !isCountryCluster(cluster) && countActivity(cluster) > 0 && resolveClusterCityKey(cluster) !== '';

const countDestinations = (cities: readonly { cityKey: string }[]) =>
  unique(cities.map(({ cityKey }) => resolveCatalogParentCityKey(cityKey) ?? cityKey)).length;

export function buildGlobeRegionalStory(clusters: readonly CityCluster[]) {
  const cities = uniqueBy(
    sortByDescending(clusters.filter(hasListings), ({ eventCount }) => eventCount),
    (city) => resolveClusterCityKey(city).toLowerCase(),
  );
  return {
    citiesWithListingsCount: cities.length,
    countryCount: unique(cities.map(({ country }) => trimToLowerCase(country))).filter(Boolean).length,
    upcomingEventCount: sumBy(cities, ({ eventCount }) => atLeastZero(eventCount)),
  };
}

/** Counts a metro and its suburbs as one destination. */
export function buildGlobeCatalogCoverage(clusters: readonly CityCluster[]) {
  const listed = clusters
    .filter(hasListings)
    .flatMap(
      (city) =>
        getSupportedCity(resolveGlobeCityKey(city)) ?? getSupportedCity(resolveClusterCityKey(city)) ?? [],
    );
  return {
    destinationCount: countDestinations(listSupportedCities()),
    withContentCount: countDestinations(listed),
  };
}
