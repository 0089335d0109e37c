import type { LatLng } from '@/core/geo/distance';
import { roundTo } from '@/core/values/numbers';
import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { toFinitePosition } from '@/domain/geography/mappablePosition';

import type { LatLngTuple } from '../discoveryEvent';
import { pickString, type JsonObject } from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';

/** Three decimals are about 110 metres. */
export const PUBLIC_MAP_COORD_PRECISION = 3;

/** The place's position, else the row's, else the centre of its city. */
export function resolveEventCoordinates(row: WatchEventRow, place?: JsonObject): LatLng | undefined {
  return (
    toFinitePosition(place) ??
    toFinitePosition(row) ??
    getSupportedDiscoveryCity(pickString(row.city_key, place?.city_key))?.center
  );
}

export function toMapPinCoordinates([lat, lng]: Readonly<LatLngTuple>): LatLng {
  return { lat, lng };
}

export function coarsePublicCoordinates(
  lat: number,
  lng: number,
  precision = PUBLIC_MAP_COORD_PRECISION,
): LatLng {
  return { lat: roundTo(lat, precision), lng: roundTo(lng, precision) };
}

export function toPublicMapPinCoordinates([lat, lng]: Readonly<LatLngTuple>): LatLng {
  return coarsePublicCoordinates(lat, lng);
}
