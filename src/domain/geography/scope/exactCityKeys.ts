/*
 * Decides which backend keys stand for exactly one city, and which city the directory has to load
 * for a selection of keys. Selected keys are cleaned first, then compared with the city's own key,
 * its listed aliases and its key with state and country. A selection that mixes cities has no
 * single target and gives null.
 */
import { trimToEmpty } from '@/core/text/trim';
import { unique } from '@/core/values/lists';

import type { BackendCityKey, SupportedCity } from '../cityTypes';
import { NYC_BOROUGH_KEYS } from '../markets/marketTables';
import { getSupportedCity, NYC_NJ_METRO_KEY } from '../supportedCities';

export type DirectorySceneTarget = { fetchCityKey: BackendCityKey; areaScopeKey: string | null };

type ExactCity = Pick<SupportedCity, 'cityKey' | 'region' | 'parentCityKey' | 'country'>;

const MAX_EXACT_CITY_KEYS = 4;

const VERIFIED_EXACT_CITY_ALIASES: ReadonlyMap<BackendCityKey, readonly string[]> = new Map([
  ['minneapolis-st-paul', ['minneapolis', 'minneapolis-mn-us']],
  ['rome', ['roma-lazio', 'roma-rm']],
  ['san-francisco', ['san-francisco-ca-us']],
  ['jersey-city', ['jersey-city-nj-us']],
  ['los-angeles', ['los-angeles-ca-us']],
  ['san-diego', ['san-diego-ca-us']],
]);

/** The keys of this city only, without the rest of its metro. */
export function verifiedExactCityQueryKeys(city: ExactCity): string[] {
  const region = trimToEmpty(city.region);
  // A US city without a parent gets the longer key for any two-letter region: "austin" with region
  // "TX" gives "austin-tx-us". A city with a parent gets it only in New Jersey.
  const hasLegacyKey =
    city.country.toUpperCase() === 'US' && (city.parentCityKey ? region === 'NJ' : /^[A-Z]{2}$/.test(region));

  // An alias can equal the built key, as "san-diego-ca-us" does for region "CA", so duplicates are
  // removed.
  return unique([
    city.cityKey,
    ...(VERIFIED_EXACT_CITY_ALIASES.get(city.cityKey) ?? []),
    ...(hasLegacyKey ? [`${city.cityKey}-${region.toLowerCase()}-us`] : []),
  ]);
}

function cleanKeys(keys: readonly string[]): string[] {
  return unique(keys.map((key) => key.trim().toLowerCase()).filter(Boolean));
}

export function isVerifiedExactCityKeySelection(keys: readonly string[], city: ExactCity): boolean {
  const selected = cleanKeys(keys);
  const exactKeys = verifiedExactCityQueryKeys(city);
  // The city's own key must be among the selected ones. "austin-tx-us" alone is therefore refused,
  // but it is accepted together with "austin".
  return (
    selected.length <= MAX_EXACT_CITY_KEYS &&
    selected.includes(city.cityKey) &&
    selected.every((key) => exactKeys.includes(key))
  );
}

export function resolveDirectorySceneTarget(keys: readonly string[]): DirectorySceneTarget | null {
  const selected = cleanKeys(keys);

  // Most events of a borough have the city key of its metro. So load the metro's events and filter them.
  const borough = selected.length === 1 && selected.find((key) => NYC_BOROUGH_KEYS.includes(key));
  if (borough) return { fetchCityKey: NYC_NJ_METRO_KEY, areaScopeKey: borough };

  // One key finds the candidate city, but the whole selection must fit it.
  const city = selected
    .map(getSupportedCity)
    .find((entry) => entry && isVerifiedExactCityKeySelection(selected, entry));
  return city ? { fetchCityKey: city.cityKey, areaScopeKey: null } : null;
}
