/*
 * Turns the registry of supported cities into the levels a reader browses: countries, regions,
 * groups of cities, and the areas and neighbourhoods inside them. Labels pass through the
 * translation helpers, while ids stay plain keys that callers hand back to reach the next level.
 * Cities are grouped by a key that treats New York's metro specially and otherwise follows the
 * parent city. The initial view runs the same grouping in reverse, finding the group that contains
 * a given city. Nothing is cached, so each call builds its result again from the registry.
 */
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { groupBy, unique } from '@/core/values/lists';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { REGION_NAMES } from '@/domain/geography/directoryRegions';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getMarketAreaChildren } from '@/domain/geography/markets/marketAreas';
import { NYC_BOROUGH_KEYS } from '@/domain/geography/markets/marketTables';
import { verifiedExactCityQueryKeys } from '@/domain/geography/scope/exactCityKeys';
import { getSupportedCity, NYC_NJ_METRO_KEY, SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

// The levels of the guide directory: country, region, city group, area and neighbourhood.

export type CuratedDirectoryChoice = { id: string; label: string };

/** A city, suburb or borough, with the keys under which its guides are stored. */
export type CuratedDirectoryArea = CuratedDirectoryChoice & {
  cityKeys: string[];
  neighborhoods: CuratedDirectoryChoice[];
};
export type CuratedDirectoryCity = CuratedDirectoryChoice & { areas: CuratedDirectoryArea[] };
/**
 * A null region covers the whole country, and a null cityId means that no group is selected.
 */
export type CuratedDirectoryView = { country: string; region: string | null; cityId: string | null };

/**
 * These come first in this order, whatever their labels are. The other countries follow by label.
 */
const FIRST_COUNTRIES = ['US', 'CA', 'MX'];
const NEW_YORK_CITY = 'new-york-city';
const NORTH_JERSEY = 'north-jersey';
const REGIONAL = 'nyc-regional-collections';

const byLabel = (a: CuratedDirectoryChoice, b: CuratedDirectoryChoice) => a.label.localeCompare(b.label);
const citiesOf = (country: string) => SUPPORTED_CITIES.filter((city) => city.country === country);

export function curatedDirectoryCountries(nameOf: (code: string) => string): CuratedDirectoryChoice[] {
  const toChoice = (id: string) => ({ id, label: nameOf(id) });
  const others = unique(SUPPORTED_CITIES.map(({ country }) => country)).filter(
    (code) => !FIRST_COUNTRIES.includes(code),
  );
  return [...FIRST_COUNTRIES.map(toChoice), ...others.map(toChoice).sort(byLabel)];
}

/** Empty for a country without regions in the registry. The directory then shows its cities directly. */
export function curatedDirectoryRegionsForCountry(country: string): CuratedDirectoryChoice[] {
  const names = REGION_NAMES[country];
  if (!names) return [];
  // Cities without a region add nothing here, and the set keeps one entry for each region however
  // many cities share it.
  const regions = new Set(citiesOf(country).flatMap(({ region }) => region ?? []));
  return [...regions].map((id) => ({ id, label: translateKnownCopy(names[id] ?? id, t) })).sort(byLabel);
}

/** Neighbourhoods that the registry leaves out, because many cities have one with the same name. */
const FURTHER_NEIGHBORHOODS: Partial<Record<string, CuratedDirectoryChoice[]>> = {
  'mexico-city': [{ id: 'centro-historico', label: 'Centro Histórico' }],
};

export function curatedDirectoryNeighborhoodsForLocality(localityKey: string): CuratedDirectoryChoice[] {
  // The registry may also return the locality itself or areas of another city, so both are
  // filtered out. The locality's suffix is then cut from the id: "condesa-mexico-city" under
  // "mexico-city" becomes "condesa". curatedEventMatchesNeighborhood adds the suffix back when it
  // looks up such an id.
  const areas = getMarketAreaChildren(localityKey)
    .filter(({ areaKey, cityKey }) => cityKey === localityKey && areaKey !== cityKey)
    .map(({ areaKey, displayName }) => ({
      id: areaKey.endsWith(`-${localityKey}`) ? areaKey.slice(0, -localityKey.length - 1) : areaKey,
      label: displayName,
    }));
  return [...areas, ...(FURTHER_NEIGHBORHOODS[localityKey] ?? [])];
}

/**
 * Expects the shortened id. Neighbourhoods are looked up within their locality because the same
 * short id can occur in several cities.
 */
export function getCuratedDirectoryNeighborhood(
  localityKey: string,
  neighborhoodId: string,
): CuratedDirectoryChoice | null {
  return (
    curatedDirectoryNeighborhoodsForLocality(localityKey).find(({ id }) => id === neighborhoodId) ?? null
  );
}

function nameCity(name: string, cityKey: string): string {
  const localized = localizeStoredCityName(name, cityKey);
  // In French, Mexico City is called "Mexico". Don't translate that name again, because it would become the country's
  // name.
  return localized === name ? translateKnownCopy(name, t) : localized;
}

const toArea = (city: SupportedCity): CuratedDirectoryArea => ({
  id: city.cityKey,
  label: nameCity(city.city, city.cityKey),
  cityKeys: verifiedExactCityQueryKeys(city),
  neighborhoods: curatedDirectoryNeighborhoodsForLocality(city.cityKey),
});

const isNewYorkMetro = ({ cityKey }: SupportedCity) => cityKey === NYC_NJ_METRO_KEY;

/** New York's metro spans two states. Each side is a separate group, and so are the guides to the whole metro. */
function groupKeyOf(city: SupportedCity, cities: readonly SupportedCity[]): string {
  // The order of these checks matters. The metro and the boroughs must be caught before the parent
  // check, or a borough whose parent is the metro would land in North Jersey.
  if (isNewYorkMetro(city)) return REGIONAL;
  if (NYC_BOROUGH_KEYS.includes(city.cityKey)) return NEW_YORK_CITY;
  if (city.parentCityKey === NYC_NJ_METRO_KEY) return NORTH_JERSEY;
  // A parent counts only if it is among the cities passed in. A suburb whose parent lies outside
  // the chosen region therefore forms a group under its own key instead of one named after a city
  // that isn't listed.
  const hasParent = cities.some(({ cityKey }) => cityKey === city.parentCityKey);
  return hasParent && city.parentCityKey ? city.parentCityKey : city.cityKey;
}

const GROUP_LABELS: Record<string, string> = {
  [NEW_YORK_CITY]: 'New York City',
  [NORTH_JERSEY]: 'North Jersey',
  [REGIONAL]: 'New York & New Jersey',
};

export function curatedDirectoryCities(country: string, region: string | null): CuratedDirectoryCity[] {
  // Without a region, all cities of the country pass. The metro is also let into New Jersey, so
  // its regional guides can be reached from both states.
  const cities = citiesOf(country).filter(
    (city) => !region || city.region === region || (region === 'NJ' && isNewYorkMetro(city)),
  );
  // The label comes from the fixed names first, then from the group's first member, and last from
  // the id itself.
  const groups = [...groupBy(cities, (city) => groupKeyOf(city, cities))].map(([id, members]) => ({
    id,
    label: nameCity(GROUP_LABELS[id] ?? members[0]?.city ?? id, id),
    // Many of New York City's guides are stored under its metro.
    areas: [...(id === NEW_YORK_CITY ? cities.filter(isNewYorkMetro) : []), ...members].map(toArea),
  }));
  // The regional group goes last whatever its label is, because the first difference is 1 or -1
  // when just one side is regional.
  return groups.sort((a, b) => Number(a.id === REGIONAL) - Number(b.id === REGIONAL) || byLabel(a, b));
}

export function resolveCuratedDirectoryInitialView(cityKey: string | null): CuratedDirectoryView {
  const city = getSupportedCity(cityKey);
  if (!city) return { country: 'US', region: null, cityId: null };
  // Countries missing from the region table get null, which matches the empty region list they
  // have in the directory.
  const region = REGION_NAMES[city.country] ? (city.region ?? null) : null;
  const group = curatedDirectoryCities(city.country, region).find(({ areas }) =>
    areas.some(({ id }) => id === city.cityKey),
  );
  // If the regional group is the match, the view opens on New York City instead. If no group
  // matches, the country and region are still kept.
  return {
    country: city.country,
    region,
    cityId: group?.id === REGIONAL ? NEW_YORK_CITY : (group?.id ?? null),
  };
}
