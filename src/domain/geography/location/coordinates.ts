import type { Coordinates, LatLng } from '@/core/geo/distance';
import { isKnownLatLng, isValidLatLng } from '@/core/geo/position';
import { readNumeric } from '@/core/values/read';

export type DeviceCoordinates = Coordinates & { accuracyMeters?: number };

export function isOnEarth({ latitude, longitude }: Coordinates): boolean {
  return isValidLatLng(latitude, longitude);
}

export function resolveNearMeOrigin<Point extends Coordinates>(
  point: Point | null | undefined,
): Point | null {
  return point && isKnownLatLng(point.latitude, point.longitude) ? point : null;
}

export function readTargetCoordinates(latValue: unknown, lngValue: unknown): LatLng | null {
  const lat = readNumeric(latValue);
  const lng = readNumeric(lngValue);
  return lat !== null && lng !== null && isKnownLatLng(lat, lng) ? { lat, lng } : null;
}
