import { foldText } from '@/core/text/fold';
import { trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';

import {
  BACKEND_CITY_KEY_ALIASES,
  CITY_NAME_BACKEND_ALIASES,
  LEGACY_BACKEND_CITY_KEY_ALIASES,
} from './cityAliases';
import type { BackendCityKey, CityReference } from './cityTypes';
import { getSupportedDiscoveryCity } from './discoveryCities';
import { getSupportedCity, resolveCatalogParentCityKey } from './supportedCities';

export type DiscoveryQueryCityKeys = {
  cityKey: string | null;
  backendCityKey: BackendCityKey | null;
  /** True if a key or a name was given, but no known city matches it. */
  unresolved?: true;
};

export function resolveBackendCityKey(key: string | null | undefined): BackendCityKey | undefined {
  const trimmed = key?.trim();
  if (!trimmed) return undefined;

  return (
    LEGACY_BACKEND_CITY_KEY_ALIASES.get(trimmed) ??
    getSupportedDiscoveryCity(trimmed)?.backendCityKey ??
    BACKEND_CITY_KEY_ALIASES.get(trimmed) ??
    getSupportedCity(trimmed)?.cityKey ??
    trimmed
  );
}

export function resolveBackendCityKeyFromName(name: string | null | undefined): BackendCityKey | undefined {
  const folded = foldText(name);
  const aliased = CITY_NAME_BACKEND_ALIASES.get(folded);
  if (aliased) return aliased;

  const segments = folded.split(',').map((segment) => segment.trim());
  const first = segments[0] ?? '';
  const last = segments.at(-1) ?? '';

  // San José and Panama City share their names with cities in California and Florida.
  if (first === 'san jose' && (last === 'costa rica' || last === 'cr')) return 'san-jose-costa-rica';
  if (first === 'panama city' && segments.length > 1) {
    return last === 'panama' || last === 'pa' ? 'panama-city' : undefined;
  }

  return (
    CITY_NAME_BACKEND_ALIASES.get(first) ??
    (getSupportedDiscoveryCity(folded) ?? getSupportedDiscoveryCity(first))?.backendCityKey
  );
}

/** If `cityKey` is the key of a borough or suburb, `backendCityKey` is that of its metro. */
export function resolveDiscoveryQueryCityKeys(input: CityReference): DiscoveryQueryCityKeys {
  const cityKey = trimToNull(input.cityKey);
  const backendCityKey =
    resolveCatalogParentCityKey(cityKey) ??
    getSupportedCity(resolveBackendCityKey(cityKey))?.cityKey ??
    resolveBackendCityKeyFromName(input.cityName);

  if (backendCityKey) return { cityKey, backendCityKey };
  if (cityKey || input.cityName?.trim()) return { cityKey, backendCityKey: null, unresolved: true };
  return { cityKey, backendCityKey: null };
}

/** The city's key and its aliases, which include the keys of its neighbourhoods. */
export function listAliasKeysForBackendCityKey(backendCityKey: string): string[] {
  const key = backendCityKey.trim().toLowerCase();
  if (!key) return [];

  const aliases = [...LEGACY_BACKEND_CITY_KEY_ALIASES, ...BACKEND_CITY_KEY_ALIASES]
    .filter(([, target]) => target === key)
    .map(([alias]) => alias);
  return unique([key, ...aliases]);
}

export function resolveOnboardingCityKeyFromBackend(
  backendCityKey: string | null | undefined,
): string | undefined {
  return getSupportedDiscoveryCity(backendCityKey)?.cityKey;
}

/** Replaces a retired key with its city's onboarding slug. Any other key, such as a geocoded one, stays unchanged. */
export function canonicalizePersistedDiscoveryCityKey(
  cityKey: string | null | undefined,
): string | undefined {
  const trimmed = cityKey?.trim();
  if (!trimmed) return undefined;
  return resolveOnboardingCityKeyFromBackend(LEGACY_BACKEND_CITY_KEY_ALIASES.get(trimmed)) ?? trimmed;
}
