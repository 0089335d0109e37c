import type { Coordinates, LatLng } from '@/core/geo/distance';
import { readNumeric } from '@/core/values/read';

export type DeviceCoordinates = Coordinates & { accuracyMeters?: number };

/** Also false for values that are not numbers. */
export function isOnEarth({ latitude, longitude }: Coordinates): boolean {
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;
}

/** Null for 0, 0 too, which stands for a missing position far more often than for the Gulf of Guinea. */
export function resolveNearMeOrigin<Point extends Coordinates>(
  point: Point | null | undefined,
): Point | null {
  return point && isOnEarth(point) && (point.latitude !== 0 || point.longitude !== 0) ? point : null;
}

export function readTargetCoordinates(latValue: unknown, lngValue: unknown): LatLng | null {
  const lat = readNumeric(latValue);
  const lng = readNumeric(lngValue);
  return lat !== null && lng !== null && resolveNearMeOrigin({ latitude: lat, longitude: lng })
    ? { lat, lng }
    : null;
}
