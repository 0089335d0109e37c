import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';

import { getMarketAreaByKey } from '../markets/marketAreas';
import { resolveCatalogParentCityKey } from '../supportedCities';

/** The key of the metro to which a city, borough or neighbourhood belongs. Other keys are returned unchanged. */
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
