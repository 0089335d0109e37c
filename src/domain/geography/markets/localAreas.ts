import type { LatLng } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import { firstNonBlank } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';

import { resolveBackendCityKey } from '../backendCityKeys';
import { resolveCanonicalCityDisplayName } from '../cityDisplayNames';
import { firstNameSegment, titleCaseCityKey } from '../cityKeyText';
import type { CityReference } from '../cityTypes';
import { NEIGHBORHOODS } from '../registry/neighborhoods';
import { deriveLegacyUsCityKeyVariant, getSupportedCity, listMetroChildren } from '../supportedCities';
import {
  getLocationAlias,
  listLocationAliasKeysForMetro,
  type LocationAlias,
  resolveLocationAliasKeyFromName,
} from './locationAliases';
import { NYC_BOROUGH_KEYS } from './marketTables';

export const UNKNOWN_LOCAL_AREA_KEY = 'unknown';

type LocalAreaType = 'metro_hub' | 'city' | 'borough' | 'suburb' | 'neighborhood';

export type LocalArea = {
  localAreaKey: string;
  localAreaType: LocalAreaType;
  /** For a top-level city, this and the next field contain the city's own key. */
  parentCityKey: string | null;
  metroKey: string | null;
  borough: string | null;
  state: string | null;
  country: string;
  displayName: string;
  lat: number | null;
  lng: number | null;
};

export type LocalAreaInput = CityReference & {
  state?: string | null;
  country?: string | null;
  lat?: number | null;
  lng?: number | null;
};

const neighborhoodByKey = new Map(NEIGHBORHOODS.map((neighborhood) => [neighborhood.key, neighborhood]));

export function resolveHostCityCenter(key: MaybeText): LatLng | undefined {
  const place = getSupportedCity(key) ?? neighborhoodByKey.get(key ?? '');
  return place && { lat: place.lat, lng: place.lng };
}

export function normalizeLocalAreaKey(cityKey: MaybeText, cityName?: string | null): string {
  const aliasKey = cityKey?.trim().toLowerCase();
  if (aliasKey && getLocationAlias(aliasKey)) return aliasKey;
  return (
    resolveBackendCityKey(cityKey) ?? resolveLocationAliasKeyFromName(cityName) ?? UNKNOWN_LOCAL_AREA_KEY
  );
}

export function resolveLocalAreaType(localAreaKey: string, alias?: LocationAlias): LocalAreaType {
  if (alias) return alias.type;

  const city = getSupportedCity(localAreaKey);
  if (!city?.parentCityKey) return listMetroChildren(localAreaKey).length > 0 ? 'metro_hub' : 'city';
  if (city.surface !== 'metro_child') return 'city';
  return NYC_BOROUGH_KEYS.includes(city.cityKey) ? 'borough' : 'suburb';
}

export function resolveLocalAreaDisplayName(
  localAreaKey: string,
  alias?: LocationAlias,
  cityName?: string | null,
): string {
  return (
    alias?.displayName ??
    getSupportedCity(localAreaKey)?.city ??
    (firstNameSegment(cityName) || titleCaseCityKey(localAreaKey))
  );
}

export function resolveMetroDisplayName(metroKey: MaybeText): string {
  const key = metroKey?.trim().toLowerCase();
  if (!key) return 'your area';
  return resolveCanonicalCityDisplayName({ cityKey: key }) ?? titleCaseCityKey(key);
}

export function resolveLocalArea(input: LocalAreaInput): LocalArea {
  const localAreaKey = normalizeLocalAreaKey(input.cityKey, input.cityName);
  const alias = getLocationAlias(localAreaKey);
  const city = getSupportedCity(localAreaKey);
  const parentCityKey = city?.parentCityKey ?? alias?.parentCityKey ?? city?.cityKey ?? null;
  const { lat, lng } = input;
  const center =
    isFiniteNumber(lat) && isFiniteNumber(lng) ? { lat, lng } : resolveHostCityCenter(localAreaKey);

  return {
    localAreaKey,
    localAreaType: resolveLocalAreaType(localAreaKey, alias),
    parentCityKey,
    metroKey: alias?.metroKey ?? parentCityKey,
    borough: alias?.borough ?? null,
    state: firstNonBlank(input.state, alias?.state, city?.region),
    country: firstNonBlank(input.country, alias?.country, city?.country) ?? 'United States',
    displayName: resolveLocalAreaDisplayName(localAreaKey, alias, input.cityName),
    lat: center?.lat ?? null,
    lng: center?.lng ?? null,
  };
}

export function isInsideMetro(area: LocalArea): area is LocalArea & { metroKey: string } {
  return area.metroKey !== null && area.metroKey !== area.localAreaKey;
}

/** Null for a whole metro, and for a city outside any metro. */
export function resolveSelectedAreaKey(city: CityReference): string | null {
  const area = resolveLocalArea(city);
  return isInsideMetro(area) ? area.localAreaKey : null;
}

export function isMetroLocalAreaKey(cityKey: MaybeText): boolean {
  return isInsideMetro(resolveLocalArea({ cityKey }));
}

/** All values in the backend's city-key column that belong to the metro. */
export function getMetroQueryCityKeys(metroKey: MaybeText): string[] {
  const key = metroKey?.trim().toLowerCase();
  if (!key) return [];

  return unique([
    key,
    ...listMetroChildren(key).map((child) => child.cityKey),
    ...listLocationAliasKeysForMetro(key),
    deriveLegacyUsCityKeyVariant(getSupportedCity(key)),
  ]).filter(isPresent);
}

export function placeMatchesMetroArea(input: {
  anchorCityKey?: string | null;
  anchorCityName?: string | null;
  placeCityKey?: string | null;
  placeCityName?: string | null;
}): boolean {
  const anchor = resolveLocalArea({ cityKey: input.anchorCityKey, cityName: input.anchorCityName });
  const place = resolveLocalArea({ cityKey: input.placeCityKey, cityName: input.placeCityName });
  return anchor.metroKey ? anchor.metroKey === place.metroKey : anchor.localAreaKey === place.localAreaKey;
}
