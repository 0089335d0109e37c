import type { LatLng } from '@/core/geo/distance';
import { eitherContains } from '@/core/text/words';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { getMetroQueryCityKeys } from '@/domain/geography/markets/localAreas';
import { resolveCatalogParentCityKey } from '@/domain/geography/supportedCities';
import { normalizeSearchText } from '@/domain/search/searchText';

import type { PlaceRequestInput } from './placeRequest';

export const NEAR_DEGREES = 0.0008;

export function readRequestPosition({ lat, lng, mapbox }: PlaceRequestInput): LatLng | null {
  const position = { lat: lat ?? mapbox?.lat, lng: lng ?? mapbox?.lng };
  return isMappablePosition(position) ? position : null;
}

export function listRequestCityKeys({ cityKey }: PlaceRequestInput): string[] {
  return [cityKey, ...getMetroQueryCityKeys(resolveCatalogParentCityKey(cityKey) ?? cityKey)];
}

function namesLikelyMatch(a: string, b: string): boolean {
  return eitherContains(normalizeSearchText(a), normalizeSearchText(b));
}

function coordsAreNear(a: LatLng, b: LatLng): boolean {
  return Math.abs(a.lat - b.lat) <= NEAR_DEGREES && Math.abs(a.lng - b.lng) <= NEAR_DEGREES;
}

export function isRequestedPlace(
  request: PlaceRequestInput,
  row: { name: string; city_key: string | null; lat: number | null; lng: number | null },
): boolean {
  if (!namesLikelyMatch(request.name, row.name)) return false;
  const position = readRequestPosition(request);
  if (position && isMappablePosition(row)) return coordsAreNear(position, row);
  return listRequestCityKeys(request).includes(row.city_key ?? '');
}
