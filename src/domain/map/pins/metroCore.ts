import { haversineDistanceKm } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import {
  getSupportedCity,
  getSupportedCityByBackendKey,
  NYC_NJ_METRO_KEY,
  resolveCatalogParentCityKey,
} from '@/domain/geography/supportedCities';

import { isInMapBounds } from '../mapGeometry';

/** For metros whose own box includes open water, where badly geocoded venues end up. */
const STORED_CORE_BOXES = new Map<string, BoundingBox>([
  [NYC_NJ_METRO_KEY, { north: 40.92, south: 40.55, east: -73.7, west: -74.25 }],
]);

const CORE_INSET = 0.18;
const CORE_RADIUS_KM = 28;

export const toMetroKey = (cityKey: MaybeText) =>
  resolveCatalogParentCityKey(cityKey) ?? trimToEmpty(cityKey);

const findCity = (metroKey: string) => getSupportedCity(metroKey) ?? getSupportedCityByBackendKey(metroKey);

export function resolveStoredMetroCoreBbox(cityKey: MaybeText): BoundingBox | null {
  return STORED_CORE_BOXES.get(toMetroKey(cityKey)) ?? null;
}

function insetBox({ north, south, east, west }: BoundingBox): BoundingBox {
  const latInset = (north - south) * CORE_INSET;
  const lngInset = (east - west) * CORE_INSET;
  return { north: north - latInset, south: south + latInset, east: east - lngInset, west: west + lngInset };
}

export function resolveMetroCoreBbox(cityKey: MaybeText): BoundingBox | null {
  const cityBox = findCity(toMetroKey(cityKey))?.bbox;
  return resolveStoredMetroCoreBbox(cityKey) ?? (cityBox ? insetBox(cityBox) : null);
}

export function isMetroCoreLatLng(lat: number, lng: number, cityKey: MaybeText): boolean {
  const box = resolveMetroCoreBbox(cityKey);
  if (box) return isInMapBounds(lat, lng, box);

  const metroKey = toMetroKey(cityKey);
  const center = resolveHostCityCenter(metroKey) ?? findCity(metroKey);
  return center !== undefined && haversineDistanceKm({ lat, lng }, center) <= CORE_RADIUS_KM;
}
