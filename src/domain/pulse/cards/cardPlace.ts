import type { LatLng } from '@/core/geo/distance';
import { readNumeric } from '@/core/values/read';
import { isOnEarth } from '@/domain/geography/location/coordinates';

/** (0, 0) is what a missing position is stored as. */
export function readCardCoordinates(latValue: unknown, lngValue: unknown): LatLng | undefined {
  const lat = readNumeric(latValue);
  const lng = readNumeric(lngValue);
  if (lat === null || lng === null || (lat === 0 && lng === 0)) return undefined;
  return isOnEarth({ latitude: lat, longitude: lng }) ? { lat, lng } : undefined;
}
