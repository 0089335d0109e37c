/*
 * Decides which countries are live in a rollout phase and lists the Mexican cities for the
 * pickers. The configured phase is read once, on import, and applies wherever a caller passes no
 * other. The city lists ignore the phase, so a caller that depends on it has to ask
 * isMexicoRolloutLive as well.
 */
import { countryRolloutPhaseSetting } from '@config/rollout';
import { COUNTRY_AVAILABILITY } from '@i18n/languages';

import { isPresent } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';

import type { BackendCityKey, DiscoveryCity } from './cityTypes';
import { getSupportedDiscoveryCity } from './discoveryCities';

export type CountryRolloutPhase = 'us' | 'us_ca' | 'us_ca_mx';

/**
 * The last phase takes its countries from the language settings, so a change there also changes
 * what is live.
 */
const LIVE_COUNTRIES_BY_PHASE: Record<CountryRolloutPhase, readonly string[]> = {
  us: ['US'],
  us_ca: ['US', 'CA'],
  us_ca_mx: COUNTRY_AVAILABILITY,
};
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

export function resolveCountryRolloutPhase(value: string | null | undefined): CountryRolloutPhase {
  const phase = value?.trim().toLowerCase();
  // A missing or unknown value falls back to the narrowest phase: " US_CA " gives 'us_ca', but
  // "ca" gives 'us'.
  return isKeyOf(LIVE_COUNTRIES_BY_PHASE, phase) ? phase : 'us';
}

export const COUNTRY_ROLLOUT_PHASE = resolveCountryRolloutPhase(countryRolloutPhaseSetting);

export function getLiveCountriesForPhase(phase: CountryRolloutPhase): readonly string[] {
  return LIVE_COUNTRIES_BY_PHASE[phase];
}

export function isCountryLiveInApp(
  countryCode: string | null | undefined,
  phase = COUNTRY_ROLLOUT_PHASE,
): boolean {
  // The lists hold upper-case codes, so " us " is live in every phase that lists "US".
  return getLiveCountriesForPhase(phase).includes(countryCode?.trim().toUpperCase() ?? '');
}
export const isMexicoRolloutLive = () => isCountryLiveInApp('MX');

function listCities(keys: readonly BackendCityKey[]): DiscoveryCity[] {
  // Keeps the order of the keys and skips those without a city.
  return keys.map(getSupportedDiscoveryCity).filter(isPresent);
}
export const listMexicoRolloutDiscoveryCities = () => listCities(MEXICO_LAUNCH_BACKEND_CITY_KEYS);
export const listMexicoBajaCorridorDiscoveryCities = () => listCities(MEXICO_BAJA_CORRIDOR_BACKEND_CITY_KEYS);
export const listMexicoExpansionTier2DiscoveryCities = () =>
  listCities(MEXICO_EXPANSION_TIER2_BACKEND_CITY_KEYS);

export function listMexicoRolloutPickerCities(): DiscoveryCity[] {
  // The lists are joined without removing duplicates, so a key belongs in only one of them.
  return [
    ...listMexicoRolloutDiscoveryCities(),
    ...listMexicoBajaCorridorDiscoveryCities(),
    ...listMexicoExpansionTier2DiscoveryCities(),
  ];
}
