/*
 * Picks the busiest cities of one country, five by default. The preferred path finds the country's
 * roll-up, gives its top cities a position and ranks them. When none of them can be placed, the
 * city clusters are filtered by country and ranked instead. Both paths resolve city keys to
 * backend keys and compare country names with countriesMatch, so different spellings of a city or
 * country can still meet.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import {
  CITY_CLUSTER_PREFIX,
  type CityCluster,
  type CountryRollup,
  type CountryRollupCity,
  isCountryCluster,
  resolveClusterCityKey,
} from '@/domain/map/clusters/mapClusters';
import { readLatLngTuple } from '@/domain/map/mapCoordinates';

import { countriesMatch } from './countryNames';

export const COUNTRY_PULSE_SHEET_TOP_CITIES_LIMIT = 5;

type CityCountries = readonly { cityKey: string; country?: string | null }[];
type MaybeRollups = readonly CountryRollup[] | null | undefined;

/**
 * An unresolved key is kept as it is, so two equal unknown keys still match each other.
 */
const toBackendKey = (cityKey: string) => resolveBackendCityKey(cityKey) ?? cityKey;

/**
 * The pulse score decides first, then the events, then the spots, and a later value counts only
 * when the earlier ones are equal. A city with score 1 and no events thus ranks above one with
 * score 0 and 9 events. The copy is needed because sort would reorder the caller's array.
 */
function takeMostActive(clusters: readonly CityCluster[], limit: number): CityCluster[] {
  return [...clusters]
    .sort(
      (a, b) =>
        (b.pulseScore ?? 0) - (a.pulseScore ?? 0) ||
        b.eventCount - a.eventCount ||
        (b.spotCount ?? 0) - (a.spotCount ?? 0),
    )
    .slice(0, limit);
}

export function resolveCityClusterCountry(
  cluster: CityCluster,
  discoveryCities: CityCountries,
): string | null {
  const ownCountry = trimToNull(cluster.country);
  const cityKey = trimToNull(cluster.cityKey);
  // The cluster's own country wins over the list. Without a city key there is nothing to look up,
  // so the missing country is returned as null.
  if (ownCountry || !cityKey) return ownCountry;

  const backendKey = toBackendKey(cityKey);
  return trimToNull(discoveryCities.find((city) => toBackendKey(city.cityKey) === backendKey)?.country);
}

export function filterCityClustersForCountry(
  clusters: readonly CityCluster[],
  country: string,
  discoveryCities: CityCountries,
): CityCluster[] {
  return clusters.filter((cluster) => {
    // Country clusters and cities of unknown country both become null here, and the next check
    // drops them.
    const clusterCountry = isCountryCluster(cluster)
      ? null
      : resolveCityClusterCountry(cluster, discoveryCities);
    return clusterCountry !== null && countriesMatch(clusterCountry, country);
  });
}

export function selectTopCitiesForCountry(
  clusters: readonly CityCluster[],
  country: string,
  discoveryCities: CityCountries,
  limit = COUNTRY_PULSE_SHEET_TOP_CITIES_LIMIT,
): CityCluster[] {
  return takeMostActive(filterCityClustersForCountry(clusters, country, discoveryCities), limit);
}

export function findCountryRollup(
  rollups: MaybeRollups,
  country: string | null | undefined,
): CountryRollup | null {
  const name = trimToNull(country);
  return name ? (rollups?.find(({ countryName }) => countriesMatch(countryName, name)) ?? null) : null;
}

/** The roll-up has no positions. So this uses the known centre of the city, or the position of its cluster. */
function placeRollupCity(
  city: CountryRollupCity,
  country: string,
  clusters: readonly CityCluster[],
): CityCluster | null {
  const cityKey =
    resolveBackendCityKey(city.cityKey) ?? resolveBackendCityKeyFromName(city.cityName) ?? city.cityKey;
  // A cluster may carry the raw or the resolved key, so either one counts.
  const isSameCity = (cluster: CityCluster) =>
    [cityKey, city.cityKey].includes(resolveClusterCityKey(cluster));
  const center = resolveHostCityCenter(cityKey) ?? readLatLngTuple(clusters.find(isSameCity)?.coordinates);
  if (!center || !isMappablePosition(center)) return null;

  return {
    id: `${CITY_CLUSTER_PREFIX}${cityKey}`,
    cityKey,
    country,
    name: city.cityName,
    coordinates: [center.lat, center.lng],
    eventCount: city.eventCount,
    spotCount: city.watchSpotCount,
    dominantCategory: 'watch_party',
    pulseScore: city.pulseScore ?? undefined,
  };
}

export function selectTopCitiesForCountryFromRollups(
  rollups: MaybeRollups,
  country: string,
  clusters: readonly CityCluster[],
  discoveryCities: CityCountries,
  limit = COUNTRY_PULSE_SHEET_TOP_CITIES_LIMIT,
): CityCluster[] {
  const rollup = findCountryRollup(rollups, country);
  const cities = rollup?.topCities
    .map((city) => placeRollupCity(city, rollup.countryName, clusters))
    .filter(isPresent);
  // One placed city is enough to stay with the roll-up, so the result can be shorter than the
  // limit even when more clusters exist.
  return cities?.length
    ? takeMostActive(cities, limit)
    : selectTopCitiesForCountry(clusters, country, discoveryCities, limit);
}
