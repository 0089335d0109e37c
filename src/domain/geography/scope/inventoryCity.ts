import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';

import { getMarketAreaByKey } from '../markets/marketAreas';
import { getSupportedCity, resolveCatalogParentCityKey } from '../supportedCities';

/** The metro under which a city's, borough's or neighbourhood's events are kept. */
export function discoveryInventoryCityKey(cityKey: MaybeText): string {
  const key = trimToEmpty(cityKey);
  if (!key) return '';

  const parentKey = resolveCatalogParentCityKey(key);
  if (parentKey) return parentKey;
  const metroKey = getMarketAreaByKey(key)?.metroKey;
  return metroKey ? (resolveCatalogParentCityKey(metroKey) ?? metroKey) : key;
}

export function isSameDiscoveryMetro(a: MaybeText, b: MaybeText): boolean {
  const metroKey = discoveryInventoryCityKey(a);
  return metroKey !== '' && metroKey === discoveryInventoryCityKey(b);
}

/** False as soon as one event lies in another supported city; unknown places prove nothing. */
export function eventsBelongToDiscoveryCity(
  events: readonly { cityKey?: MaybeText }[],
  cityKey: MaybeText,
): boolean {
  if (!trimToEmpty(cityKey) || events.length === 0) return false;

  const findMetro = (key: MaybeText) => getSupportedCity(discoveryInventoryCityKey(key?.toLowerCase()));
  const metro = findMetro(cityKey);
  return !metro || events.every((event) => (findMetro(event.cityKey) ?? metro) === metro);
}
