import type { LatLng } from '@/core/geo/distance';
import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { toFinitePosition } from '@/domain/geography/mappablePosition';

import { pickString, type JsonObject } from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';

/** False for an event whose address is hidden, and for one whose venue was typed by hand. */
export function hasKnownPosition(row: WatchEventRow, place?: JsonObject): boolean {
  return row.is_location_hidden !== true && (toFinitePosition(place) ?? toFinitePosition(row)) !== undefined;
}

export function resolveEventCoordinates(row: WatchEventRow, place?: JsonObject): LatLng | undefined {
  return (
    toFinitePosition(place) ??
    toFinitePosition(row) ??
    getSupportedDiscoveryCity(pickString(row.city_key, place?.city_key))?.center
  );
}
