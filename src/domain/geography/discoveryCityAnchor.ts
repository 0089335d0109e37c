import { resolveDiscoveryQueryCityKeys, resolveOnboardingCityKeyFromBackend } from './backendCityKeys';
import { resolveCityDisplayName } from './cityDisplayNames';
import { titleCaseCityKey } from './cityKeyText';
import type { CityReference } from './cityTypes';
import { NYC_NJ_METRO_KEY } from './supportedCities';

export const DEFAULT_DISCOVERY_CITY = {
  cityKey: 'new-york-ny-us',
  cityName: 'New York',
  backendCityKey: NYC_NJ_METRO_KEY,
} as const;

const PLACEHOLDER_CITY_NAME = 'Your city';

export type DiscoveryCityAnchor = {
  cityKey: string;
  cityName: string;
  backendCityKey: string;
  usedDefaultCity: boolean;
  unresolved?: true;
};

export function resolveDiscoveryCityDisplayName({
  cityKey,
  backendCityKey,
  cityName,
}: CityReference & { backendCityKey?: string | null }): string {
  const name = resolveCityDisplayName({ cityKey, backendCityKey, fallbackName: cityName });
  if (name && name !== PLACEHOLDER_CITY_NAME) return name;
  return titleCaseCityKey(backendCityKey?.trim() || cityKey?.trim() || '') || DEFAULT_DISCOVERY_CITY.cityName;
}

/** If no city was chosen, the keys and the name are empty. The calling code must then find a default city. */
export function ensureDiscoveryCityAnchor(choice: CityReference): DiscoveryCityAnchor {
  const query = resolveDiscoveryQueryCityKeys(choice);
  const { backendCityKey } = query;
  const cityName = resolveDiscoveryCityDisplayName({ ...query, cityName: choice.cityName });

  if (query.unresolved) {
    return {
      cityKey: query.cityKey ?? '',
      cityName,
      backendCityKey: '',
      usedDefaultCity: false,
      unresolved: true,
    };
  }
  if (!backendCityKey) return { cityKey: '', cityName: '', backendCityKey: '', usedDefaultCity: true };

  const cityKey = query.cityKey ?? resolveOnboardingCityKeyFromBackend(backendCityKey) ?? backendCityKey;
  return { cityKey, cityName, backendCityKey, usedDefaultCity: false };
}
