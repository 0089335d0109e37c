/*
 * Joins the city registries into one catalogue and builds the lookups on it when the module loads.
 * Each city is followed by the children of its metro. After that, a city can be found by its
 * backend key, its onboarding slug or its older US key, and a metro can list its children. The
 * lookups are filled once here, and the functions below just read them.
 */
import { normalizeCityKey } from './cityKeyText';
import type { BackendCityKey, CityTier, SupportedCity } from './cityTypes';
import { defineMetroChildren } from './registry/cityRows';
import { HOST_CITIES } from './registry/hostCities';
import {
  CANADA_CITIES,
  MEXICO_CITIES,
  WORLD_FAN_CITIES,
  WORLD_TRAVEL_CITIES,
} from './registry/internationalCities';
import { METRO_CHILD_ROWS } from './registry/metroChildren';
import {
  FEATURED_US_CITIES,
  US_COMMUNITY_CITIES,
  US_FUTURE_CITIES,
  US_TRAVEL_CITIES,
} from './registry/unitedStatesCities';

export const NYC_NJ_METRO_KEY = 'nyc-new-jersey';

/** The order matters: if several cities share a name, the name finds the first of them. */
export const SUPPORTED_CITIES: readonly SupportedCity[] = [
  ...HOST_CITIES,
  ...FEATURED_US_CITIES,
  ...US_TRAVEL_CITIES,
  ...US_COMMUNITY_CITIES,
  ...CANADA_CITIES,
  ...MEXICO_CITIES,
  ...WORLD_FAN_CITIES,
  ...WORLD_TRAVEL_CITIES,
  ...US_FUTURE_CITIES,
].flatMap((city) => [city, ...defineMetroChildren(city, METRO_CHILD_ROWS[city.cityKey] ?? [])]);

type SlugSource = Pick<SupportedCity, 'cityKey' | 'country' | 'region' | 'onboardingCityKey'>;

/**
 * An explicit slug wins. Otherwise the slug is built: key "san-diego", region "CA" and country
 * "US" give "san-diego-ca-us". Outside the US and Canada the region is left out.
 */
export function resolveDiscoveryOnboardingSlug(city: SlugSource): string {
  const ownSlug = city.onboardingCityKey?.trim();
  if (ownSlug) return ownSlug;

  const country = city.country.trim().toLowerCase();
  const region = city.region?.trim().toLowerCase().replace(/\s+/g, '-');
  const showsRegion = region && (country === 'us' || country === 'ca');
  return showsRegion ? `${city.cityKey}-${region}-${country}` : `${city.cityKey}-${country}`;
}

/** Older backend rows use a US city's key with its state and country: "san-diego-ca-us". */
export function deriveLegacyUsCityKeyVariant(city: SlugSource | undefined): string | undefined {
  const region = city?.region?.trim().toLowerCase();
  // A region of more than three characters is taken to be no state code, so such a city has no
  // older key.
  if (city?.country !== 'US' || !region || region.length > 3) return undefined;
  return `${city.cityKey}-${region}-us`;
}

/**
 * Unlike a search by name, a Map keeps the last city if two have the same key.
 */
const cityByBackendKey = new Map(SUPPORTED_CITIES.map((city) => [city.cityKey, city]));
const cityBySlug = new Map<string, SupportedCity>();
const childrenByMetroKey = new Map<string, SupportedCity[]>();

for (const city of SUPPORTED_CITIES) {
  cityBySlug.set(resolveDiscoveryOnboardingSlug(city), city);
  const legacyKey = deriveLegacyUsCityKeyVariant(city);
  // A city with an explicit slug can have a different older key, so both are stored.
  if (legacyKey) cityBySlug.set(legacyKey, city);
  // listMetroChildren can be called before its declaration, but childrenByMetroKey has to exist
  // before this loop runs.
  if (city.parentCityKey)
    childrenByMetroKey.set(city.parentCityKey, [...listMetroChildren(city.parentCityKey), city]);
}

export function getSupportedCity(key: string | null | undefined): SupportedCity | undefined {
  const normalized = normalizeCityKey(key);
  // A backend key wins over a slug with the same text.
  return cityByBackendKey.get(normalized) ?? cityBySlug.get(normalized);
}

export function getSupportedCityByBackendKey(key: string | null | undefined): SupportedCity | undefined {
  return cityByBackendKey.get(normalizeCityKey(key));
}

/**
 * Gives undefined both for an unknown key and for a city without a parent.
 */
export function resolveCatalogParentCityKey(key: string | null | undefined): BackendCityKey | undefined {
  return getSupportedCity(key)?.parentCityKey;
}

export function listMetroChildren(metroKey: string): readonly SupportedCity[] {
  return childrenByMetroKey.get(metroKey) ?? [];
}

const FILTER_FLAGS = [
  'enabledInTravelMode',
  'enabledInOnboarding',
  'enabledInTicketmasterSync',
  'featured',
] as const;

type SupportedCityFilter = Partial<Pick<SupportedCity, (typeof FILTER_FLAGS)[number]>> & {
  tier?: CityTier | readonly CityTier[];
};

export function listSupportedCities(filter: SupportedCityFilter = {}): SupportedCity[] {
  const tiers = typeof filter.tier === 'string' ? [filter.tier] : filter.tier;
  // A flag that is left out doesn't restrict the list, whereas false selects the cities whose flag
  // is false. An empty list of tiers matches no city.
  return SUPPORTED_CITIES.filter(
    (city) =>
      (!tiers || tiers.includes(city.tier)) &&
      FILTER_FLAGS.every((flag) => filter[flag] === undefined || filter[flag] === city[flag]),
  );
}
