import { groupBy, sortByDescending, uniqueBy } from '@/core/values/lists';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import {
  getSupportedCity,
  listSupportedCities,
  resolveCatalogParentCityKey,
} from '@/domain/geography/supportedCities';
import { type CityCluster, type CountryCluster, isCountryCluster } from '@/domain/map/clusters/mapClusters';

import { createCityCluster, type DiscoveryCityRow } from '../clusters/cityClusters';
import { clusterEnergyScore } from '../clusters/clusterActivity';
import { buildCountryClustersFromCityClusters } from '../clusters/countryClusters';
import { MATCHDAY_GLOBE_COUNTRY_ANCHORS } from '../countries/countryAnchors';
import { canonicalCountryKey, countriesMatch } from '../countries/countryNames';
import {
  filterClustersForGlobeCityPins,
  resolveGlobeCityKey,
  shouldIncludeCityInGlobeSurface,
  type VisibilityOptions,
} from './cityVisibility';

const MAX_CITY_MARKERS = 120;
const MAX_LEADING_CITIES = 56;
const MAX_COUNTRY_MARKERS = 12;
const MAX_SIBLINGS_PER_COUNTRY = 5;

const countryKeyOf = ({ country }: CityCluster) => canonicalCountryKey(country ?? '');
const withoutRepeats = (clusters: readonly CityCluster[]) => uniqueBy(clusters, ({ id }) => id);

function belongsOnGlobe(cluster: CityCluster): boolean {
  const city = getSupportedCity(resolveGlobeCityKey(cluster));
  return !city || shouldIncludeCityInGlobeSurface(city);
}

export function selectGlobeCountryBalancedCities(
  clusters: readonly CityCluster[],
  limit: number,
): CityCluster[] {
  const firstOfEach = uniqueBy(clusters.filter(countryKeyOf), countryKeyOf);
  return withoutRepeats([...firstOfEach, ...clusters]).slice(0, Math.max(0, limit));
}

export function includeGlobeSiblingCities(
  selected: readonly CityCluster[],
  candidates: readonly CityCluster[],
): CityCluster[] {
  const room = new Map(
    selected.filter(countryKeyOf).map((city) => [countryKeyOf(city), MAX_SIBLINGS_PER_COUNTRY]),
  );
  const siblings = candidates.filter((city) => {
    const left = room.get(countryKeyOf(city)) ?? 0;
    room.set(countryKeyOf(city), left - 1);
    return left > 0;
  });
  return withoutRepeats([...selected, ...siblings]);
}

export function isEligibleWorldGlobeCityPin(cluster: CityCluster): boolean {
  return !isCountryCluster(cluster) && clusterEnergyScore(cluster) > 0 && belongsOnGlobe(cluster);
}

export function dedupeWorldGlobeCityPins(clusters: readonly CityCluster[]): CityCluster[] {
  const byMetro = groupBy(clusters.filter(isEligibleWorldGlobeCityPin), (cluster) => {
    const cityKey = resolveGlobeCityKey(cluster);
    return resolveCatalogParentCityKey(cityKey) ?? cityKey;
  });
  return [...byMetro.values()].flatMap((metro) => sortByDescending(metro, clusterEnergyScore).slice(0, 1));
}

function createAnchorCluster(city: SupportedCity): CityCluster {
  const { cityKey, label: name, country } = city;
  return createCityCluster(cityKey, city, {
    name,
    country,
    pulseScore: 0,
    pulseLevel: 'low',
    isCatalogCity: true,
  });
}

export function withSupportedGlobeCityAnchors(
  clusters: readonly CityCluster[],
  candidates: readonly CityCluster[] = [],
): CityCluster[] {
  const byCityKey = (list: readonly CityCluster[]) =>
    groupBy(
      list.filter((cluster) => !isCountryCluster(cluster)),
      resolveGlobeCityKey,
    );
  const present = byCityKey(clusters);
  const offered = byCityKey(candidates);
  const missing = listSupportedCities().filter(({ cityKey }) => !present.has(cityKey));
  return [...clusters, ...missing.map((city) => offered.get(city.cityKey)?.[0] ?? createAnchorCluster(city))];
}

/** Moves a country's marker to the middle of the country. Otherwise, it would cover the marker of the busiest city. */
function moveToCountryCentre(country: CountryCluster): CountryCluster {
  const centre = MATCHDAY_GLOBE_COUNTRY_ANCHORS.find(({ countryName }) =>
    countriesMatch(countryName, country.name),
  );
  return centre ? { ...country, coordinates: centre.coordinates } : country;
}

/** The markers on the world globe: active cities, supported cities without activity, and countries. */
export function selectGlobeDisplayClusters({
  cityClusters,
  discoveryCities = [],
  userHomeCityKey,
}: VisibilityOptions & {
  cityClusters: readonly CityCluster[];
  discoveryCities?: readonly DiscoveryCityRow[];
}): CountryCluster[] {
  // Until the cities' counts have loaded, anchors would show every city as coming soon.
  if (cityClusters.length === 0) return [];

  const active = sortByDescending(dedupeWorldGlobeCityPins(cityClusters), clusterEnergyScore);
  const prominent = filterClustersForGlobeCityPins(active, { userHomeCityKey });
  const leading = selectGlobeCountryBalancedCities([...prominent, ...active], MAX_LEADING_CITIES);
  const cities = withSupportedGlobeCityAnchors(includeGlobeSiblingCities(leading, active), active)
    .filter(belongsOnGlobe)
    .slice(0, MAX_CITY_MARKERS);
  const countries = buildCountryClustersFromCityClusters(cityClusters, discoveryCities);
  return [...cities, ...countries.slice(0, MAX_COUNTRY_MARKERS).map(moveToCountryCentre)];
}
