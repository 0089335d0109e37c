import { countryRolloutPhaseSetting } from '@config/rollout';
import {
  type AppLanguage,
  COUNTRY_AVAILABILITY,
  COUNTRY_DEFAULT_LANGUAGE,
  COUNTRY_SUPPORTED_LANGUAGES,
  isCountryAvailable,
} from '@i18n/languages';

import { isPresent } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';

import type { BackendCityKey, DiscoveryCity } from './cityTypes';
import { getSupportedDiscoveryCity, SUPPORTED_DISCOVERY_CITIES } from './discoveryCities';
import { listMetroChildren } from './supportedCities';

export type CountryRolloutPhase = 'us' | 'us_ca' | 'us_ca_mx';

const LIVE_COUNTRIES_BY_PHASE: Record<CountryRolloutPhase, readonly string[]> = {
  us: ['US'],
  us_ca: ['US', 'CA'],
  us_ca_mx: COUNTRY_AVAILABILITY,
};

export const CANADA_LAUNCH_BACKEND_CITY_KEYS: readonly BackendCityKey[] = ['toronto', 'vancouver'];
export const MEXICO_LAUNCH_BACKEND_CITY_KEYS: readonly BackendCityKey[] = [
  'mexico-city',
  'guadalajara',
  'monterrey',
  'tijuana',
  'rosarito',
];
export const MEXICO_BAJA_CORRIDOR_BACKEND_CITY_KEYS: readonly BackendCityKey[] = [
  'ensenada',
  'valle-de-guadalupe',
  'mexicali',
];
export const MEXICO_EXPANSION_TIER2_BACKEND_CITY_KEYS: readonly BackendCityKey[] = [
  'puebla',
  'queretaro',
  'cancun',
  'leon',
  'merida',
  'playa-del-carmen',
  'tulum',
  'puerto-vallarta',
  'los-cabos',
];

export const MEXICO_METRO_AREA_GROUPS: Readonly<Record<BackendCityKey, readonly BackendCityKey[]>> =
  Object.fromEntries(
    MEXICO_LAUNCH_BACKEND_CITY_KEYS.map((metroKey) => [
      metroKey,
      listMetroChildren(metroKey).map((area) => area.cityKey),
    ]),
  );

export function resolveCountryRolloutPhase(value: string | null | undefined): CountryRolloutPhase {
  const phase = value?.trim().toLowerCase();
  return isKeyOf(LIVE_COUNTRIES_BY_PHASE, phase) ? phase : 'us';
}

export const COUNTRY_ROLLOUT_PHASE = resolveCountryRolloutPhase(countryRolloutPhaseSetting);

export function getLiveCountriesForPhase(phase: CountryRolloutPhase): readonly string[] {
  return LIVE_COUNTRIES_BY_PHASE[phase];
}

export function getLiveAppCountries(): readonly string[] {
  return getLiveCountriesForPhase(COUNTRY_ROLLOUT_PHASE);
}

export function isCountryLiveInApp(
  countryCode: string | null | undefined,
  phase = COUNTRY_ROLLOUT_PHASE,
): boolean {
  return getLiveCountriesForPhase(phase).includes(countryCode?.trim().toUpperCase() ?? '');
}

export const isCanadaRolloutLive = () => isCountryLiveInApp('CA');
export const isMexicoRolloutLive = () => isCountryLiveInApp('MX');

export function resolveDefaultLanguageForCountry(countryCode: string): AppLanguage | undefined {
  return isCountryAvailable(countryCode) ? COUNTRY_DEFAULT_LANGUAGE[countryCode] : undefined;
}

export function resolveSupportedLanguagesForCountry(countryCode: string): readonly AppLanguage[] | undefined {
  return isCountryAvailable(countryCode) ? COUNTRY_SUPPORTED_LANGUAGES[countryCode] : undefined;
}

function listCities(keys: readonly BackendCityKey[]): DiscoveryCity[] {
  return keys.map(getSupportedDiscoveryCity).filter(isPresent);
}

export const listCanadaRolloutDiscoveryCities = () => listCities(CANADA_LAUNCH_BACKEND_CITY_KEYS);
export const listMexicoRolloutDiscoveryCities = () => listCities(MEXICO_LAUNCH_BACKEND_CITY_KEYS);
export const listMexicoBajaCorridorDiscoveryCities = () => listCities(MEXICO_BAJA_CORRIDOR_BACKEND_CITY_KEYS);
export const listMexicoExpansionTier2DiscoveryCities = () =>
  listCities(MEXICO_EXPANSION_TIER2_BACKEND_CITY_KEYS);

export function listMexicoRolloutPickerCities(): DiscoveryCity[] {
  return [
    ...listMexicoRolloutDiscoveryCities(),
    ...listMexicoBajaCorridorDiscoveryCities(),
    ...listMexicoExpansionTier2DiscoveryCities(),
  ];
}

export const isCanadaLaunchBackendCityKey = (key: string) => CANADA_LAUNCH_BACKEND_CITY_KEYS.includes(key);
export const isMexicoLaunchBackendCityKey = (key: string) => MEXICO_LAUNCH_BACKEND_CITY_KEYS.includes(key);
export const isMexicoExpansionTier2BackendCityKey = (key: string) =>
  MEXICO_EXPANSION_TIER2_BACKEND_CITY_KEYS.includes(key);

export function listDiscoveryCitiesForLiveCountries(phase: CountryRolloutPhase): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter((city) => isCountryLiveInApp(city.countryCode, phase));
}

export function isDiscoveryCityInLiveRollout(city: DiscoveryCity): boolean {
  return isCountryLiveInApp(city.countryCode);
}
