/*
 * Turns the URL of a scenes link into what the globe should open: one known city, or a collection
 * of cities. The URL is matched as a whole, then its query values are checked, limited and mapped
 * to registry cities. Keys take precedence over names, and names are read only if no valid key is
 * left.
 */
import { linkSettings } from '@config/links';

import { escapeRegExp } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { getSupportedCityByBackendKey } from '@/domain/geography/supportedCities';

export type SharedGlobeCity = {
  cityKey: string;
  name: string;
  lat: number;
  lng: number;
  strictCityKey: true;
};
export type SharedGlobeCollection = { cityNames: string[]; cityKeys: string[]; tonight: boolean };

/**
 * One of the two fields is set. The `undefined` counterpart lets callers destructure either field
 * without narrowing first.
 */
export type SharedGlobeDestination =
  | { city: SharedGlobeCity; collection?: undefined }
  | { city?: undefined; collection: SharedGlobeCollection };

export type SharedGlobeQuery = { cities?: unknown; cityKey?: unknown; cityKeys?: unknown; mode?: unknown };

export const MAX_SHARED_GLOBE_CITIES = 8;

const MAX_NAME_LENGTH = 100;
/**
 * Leaves out "|", which separates the keys in a link.
 */
const CITY_KEY = /^[a-z0-9_-]{1,100}$/;
/**
 * The path must follow the origin directly, which gives the custom schemes three slashes in a row.
 * Group 1 is the query without its "?" and without the fragment, or undefined if there is no
 * query.
 */
const SCENES_LINK = new RegExp(
  `^(?:${escapeRegExp(linkSettings.webOrigin)}|oravine(?:-dev)?://)(?:/(?:u|profile)/[^/?#]+)?/scenes/?(?:\\?([^#]*))?(?:#.*)?$`,
  'i',
);

const splitList = (value: unknown) => (typeof value === 'string' ? value.split('|') : []);

export function parseSharedGlobeCityNames(value: unknown): string[] {
  const names = splitList(value).map((name) => name.trim().slice(0, MAX_NAME_LENGTH));
  return unique(names.filter(Boolean)).slice(0, MAX_SHARED_GLOBE_CITIES);
}

export function parseSharedGlobeCityKeys(value: unknown): string[] {
  return unique(splitList(value).filter((key) => CITY_KEY.test(key))).slice(0, MAX_SHARED_GLOBE_CITIES);
}

export function resolveSharedGlobeDestination(query: SharedGlobeQuery): SharedGlobeDestination {
  // A known single city wins over any lists in the same query.
  const city = typeof query.cityKey === 'string' ? getSupportedCityByBackendKey(query.cityKey) : undefined;
  if (city) {
    const { cityKey, label, lat, lng } = city;
    return { city: { cityKey, name: label, lat, lng, strictCityKey: true } };
  }

  // An unknown `cityKey` is treated as a shared key too, but only if `cityKeys` is not a string.
  const sharedKeys = parseSharedGlobeCityKeys(
    typeof query.cityKeys === 'string' ? query.cityKeys : query.cityKey,
  );
  // Different keys may map to one city, so duplicates are removed again. A well-formed key that
  // the registry doesn't know is kept and later serves as its own name.
  const cityKeys = unique(sharedKeys.map((key) => getSupportedCityByBackendKey(key)?.cityKey ?? key));
  const cityNames =
    cityKeys.length > 0
      ? cityKeys.map((key) => getSupportedCityByBackendKey(key)?.label ?? key)
      : parseSharedGlobeCityNames(query.cities);
  return { collection: { cityNames, cityKeys, tonight: query.mode === 'tonight' } };
}

export function resolveSharedGlobeDestinationFromUrl(
  url: string | null | undefined,
): SharedGlobeDestination | null {
  // Null means that the URL is not a scenes link, whereas a scenes link without usable values
  // gives an empty collection. If a parameter is repeated, its last value counts.
  const match = SCENES_LINK.exec(url ?? '');
  return match && resolveSharedGlobeDestination(Object.fromEntries(new URLSearchParams(match[1])));
}
