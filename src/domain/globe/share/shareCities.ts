/*
 * Chooses the cities that a globe share names, turns names into registry keys for the link, and
 * finds the matching clusters again when a link is opened. A name gets a key only if it points to
 * exactly one registry city; otherwise cities are compared by name. Country clusters are left out
 * at each of these steps.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isPresent, sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import { resolveCanonicalCityDisplayName } from '@/domain/geography/cityDisplayNames';
import { getSupportedCityByBackendKey, listSupportedCities } from '@/domain/geography/supportedCities';
import { MAX_SHARED_GLOBE_CITIES } from '@/domain/globe/sharedGlobeLinks';
import { type CityCluster, isCountryCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

import { isCityInLocalEvening } from '../localEvening';

const onlyCities = (clusters: readonly CityCluster[]) =>
  clusters.filter((cluster) => !isCountryCluster(cluster));

/**
 * Falls back to the cluster's own key if the registry doesn't know it, so that unlisted cities can
 * still be compared by key.
 */
function registryKeyOf(cluster: CityCluster): string {
  const cityKey = resolveClusterCityKey(cluster);
  return getSupportedCityByBackendKey(cityKey)?.cityKey ?? cityKey;
}

export function pickGlobeShareCities(
  clusters: readonly CityCluster[],
  { limit = 4, now = currentDate(), preferTonight = false } = {},
): string[] {
  // Evening counts as 1 and any other time as 0, so an evening city beats one with more events.
  // Without `preferTonight` each city gets 0 and the event count decides.
  const ranked = sortByDescending(
    onlyCities(clusters),
    (city) => Number(preferTonight && isCityInLocalEvening(resolveClusterCityKey(city), now)),
    ({ eventCount }) => eventCount,
  );
  return ranked.slice(0, limit).map(({ name }) => name);
}

/**
 * Tries the canonical display name only if no label or city name matches. All matches are
 * returned, because the caller must be able to see that a name is ambiguous.
 */
function findRegistryKeys(name: string): string[] {
  const cities = listSupportedCities();
  const named = cities.filter(({ label, city }) =>
    [label, city].map(trimToLowerCase).includes(trimToLowerCase(name)),
  );
  const canonicalName = resolveCanonicalCityDisplayName({ fallbackName: name });
  const matches = named.length > 0 ? named : cities.filter(({ label }) => label === canonicalName);
  return matches.map(({ cityKey }) => cityKey);
}

function findOnlyCityKey(name: string, clusters: readonly CityCluster[]): string | undefined {
  const namesakes = onlyCities(clusters).filter(
    (city) => trimToLowerCase(city.name) === trimToLowerCase(name),
  );
  // Clusters of the same city share a key and count once. If any cluster has this name, the
  // registry isn't searched by name, so a single unlisted cluster gives undefined.
  const keys = namesakes.length > 0 ? unique(namesakes.map(registryKeyOf)) : findRegistryKeys(name);
  return keys.length === 1 ? getSupportedCityByBackendKey(keys[0])?.cityKey : undefined;
}

/** Returns keys for all names or for none. Links prefer keys to names, so a partial list would lose cities. */
export function resolveSharedGlobeCityKeys(
  names: readonly string[],
  clusters: readonly CityCluster[] = [],
): string[] {
  const keys = names.slice(0, MAX_SHARED_GLOBE_CITIES).map((name) => findOnlyCityKey(name, clusters));
  // Two names for one city become one key. An empty list of names passes `every` and gives an
  // empty list.
  return keys.every(isPresent) ? unique(keys) : [];
}

export function resolveMyScenesCityNames({
  preferredCityNames = [],
  globeCityNames,
  clusters = [],
  limit = 6,
}: {
  preferredCityNames?: readonly string[];
  globeCityNames: readonly string[];
  clusters?: readonly CityCluster[];
  limit?: number;
}): string[] {
  const names = [...preferredCityNames, ...globeCityNames].map((name) => name.trim()).filter(Boolean);
  // Compares by key where there is one, so different names for a city count once and the first
  // spelling stays. Duplicates are removed before the limit applies, so they take up no places.
  return uniqueBy(names, (name) => findOnlyCityKey(name, clusters) ?? trimToLowerCase(name)).slice(0, limit);
}

export function filterSharedGlobeCities(
  clusters: readonly CityCluster[],
  cityNames: readonly string[],
  cityKeys: readonly string[] = [],
): CityCluster[] {
  const cities = onlyCities(clusters);
  // If there are keys, they decide alone and the names are ignored.
  if (cityKeys.length > 0) return cities.filter((city) => cityKeys.includes(registryKeyOf(city)));

  const canonical = (name: string) =>
    trimToLowerCase(resolveCanonicalCityDisplayName({ fallbackName: name }) ?? name);
  // Drops blanks, because otherwise a cluster with a blank name could match.
  const wanted = new Set(cityNames.map(canonical).filter(Boolean));
  return cities.filter(
    ({ name, cityKey }) =>
      wanted.has(canonical(name)) ||
      wanted.has(trimToLowerCase(resolveCanonicalCityDisplayName({ cityKey }))),
  );
}
