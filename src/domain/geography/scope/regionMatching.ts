/*
 * Decides whether a place belongs to a region or to the city that a member prefers. Keys and names
 * are first resolved to backend city keys, then to local areas and metros, so that different
 * spellings of a place can meet at the same key. Metros with expanded inventory have their own
 * matching rule, and the preference check relies on it too.
 */
import { foldText } from '@/core/text/fold';
import { collapseWhitespace, trimToLowerCase } from '@/core/text/trim';

import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '../backendCityKeys';
import type { BackendCityKey, CityReference } from '../cityTypes';
import { getMetroQueryCityKeys, placeMatchesMetroArea, resolveLocalArea } from '../markets/localAreas';
import { metroHasExpandedInventory } from '../markets/locationAliases';

/**
 * For a region listed here, this list replaces the keys that the local area tables would give.
 */
const REGION_CITY_KEY_SCOPES: ReadonlyMap<BackendCityKey, readonly string[]> = new Map([
  [
    'san-diego',
    [
      'san-diego',
      'san-diego-ca-us',
      'san-diego-ca',
      'la-jolla',
      'chula-vista',
      'carlsbad',
      'oceanside',
      'escondido',
      'pacific-beach',
      'pacific-beach-san-diego',
      'pb',
    ],
  ],
]);

export function getRegionCityKeyQueryValues(regionKey: string): string[] {
  const key = trimToLowerCase(regionKey);
  const fixedKeys = REGION_CITY_KEY_SCOPES.get(key);
  // Returns a copy, so that a caller can't change the shared list.
  if (fixedKeys) return [...fixedKeys];

  const { metroKey } = resolveLocalArea({ cityKey: key });
  return metroKey ? getMetroQueryCityKeys(metroKey) : [key];
}

export function cityNameMatchesRegion(cityName: string | null | undefined, regionKey: string): boolean {
  if (!cityName?.trim()) return false;

  // The name matches if the region is its metro, its parent or the area itself, or if the region's
  // query keys contain the area.
  const { metroKey, parentCityKey, localAreaKey } = resolveLocalArea({ cityName });
  return (
    [metroKey, parentCityKey, localAreaKey].includes(trimToLowerCase(regionKey)) ||
    getRegionCityKeyQueryValues(regionKey).includes(localAreaKey)
  );
}

/**
 * The key is tried before the name, and the metro of the local area comes last.
 */
export function resolvePlaceRegionBackendCityKey(place: CityReference): BackendCityKey | undefined {
  return (
    resolveBackendCityKey(place.cityKey) ??
    resolveBackendCityKeyFromName(place.cityName) ??
    resolveLocalArea(place).metroKey ??
    undefined
  );
}

export function placeMatchesRegion({
  cityKey,
  cityName,
  regionBackendCityKey,
}: CityReference & { regionBackendCityKey: string | null | undefined }): boolean {
  const region = trimToLowerCase(regionBackendCityKey);
  if (!region) return false;
  // For these metros the area check alone decides; the comparisons below are not reached.
  if (metroHasExpandedInventory(region)) {
    return placeMatchesMetroArea({ anchorCityKey: region, placeCityKey: cityKey, placeCityName: cityName });
  }

  return (
    trimToLowerCase(resolvePlaceRegionBackendCityKey({ cityKey, cityName })) === region ||
    getRegionCityKeyQueryValues(region).includes(trimToLowerCase(cityKey)) ||
    cityNameMatchesRegion(cityName, region)
  );
}

export function matchesDiscoveryPreferenceCity(
  place: CityReference,
  preference: { backendCityKey?: string | null; cityName?: string | null },
): boolean {
  const placeKey = trimToLowerCase(place.cityKey);
  const region =
    resolveBackendCityKey(trimToLowerCase(preference.backendCityKey)) ??
    resolveBackendCityKeyFromName(preference.cityName);

  // If the preferred city is unknown, only the names can be compared. A place with a key is
  // refused here even if its name is the same.
  if (!region) {
    const preferredName = collapseWhitespace(foldText(preference.cityName));
    return (
      !placeKey && preferredName !== '' && preferredName === collapseWhitespace(foldText(place.cityName))
    );
  }

  // A key takes the place of the name in the metro check. In the comparison below, the name still
  // counts if the key resolves to nothing.
  const placeCity: CityReference = placeKey ? { cityKey: placeKey } : { cityName: place.cityName };
  if ((resolveBackendCityKey(placeKey) ?? resolveBackendCityKeyFromName(place.cityName)) === region)
    return true;
  return (
    metroHasExpandedInventory(region) && placeMatchesRegion({ ...placeCity, regionBackendCityKey: region })
  );
}
