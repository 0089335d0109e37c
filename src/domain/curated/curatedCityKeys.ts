import { unique } from '@/core/values/lists';
import { listAliasKeysForBackendCityKey, resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { getMetroQueryCityKeys } from '@/domain/geography/markets/localAreas';
import { LOCATION_ALIASES, listLocationAliasKeysForMetro } from '@/domain/geography/markets/locationAliases';
import { resolveCanonicalMarket } from '@/domain/geography/scope/canonicalMarket';

/** All keys under which the lists of a city's metro may be stored, the given key first. */
export function cityKeysForCuratedListDiscovery(cityKey: string | null | undefined): string[] {
  const key = cityKey?.trim().toLowerCase();
  if (!key) return [];

  const backend = (resolveBackendCityKey(key) ?? key).toLowerCase();
  const metro = (
    LOCATION_ALIASES.get(backend)?.metroKey ??
    LOCATION_ALIASES.get(key)?.metroKey ??
    backend
  ).toLowerCase();
  const metroKeys = [
    ...resolveCanonicalMarket({ cityKey: key }).queryCityKeys,
    ...getMetroQueryCityKeys(metro),
    ...listLocationAliasKeysForMetro(metro),
  ];
  return unique([
    key,
    backend,
    metro,
    ...metroKeys.map((metroKey) => metroKey.toLowerCase()),
    ...listAliasKeysForBackendCityKey(metro),
    ...listAliasKeysForBackendCityKey(backend),
  ]);
}
