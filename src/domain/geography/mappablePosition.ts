import type { LatLng } from '@/core/geo/distance';
import { isFiniteNumber } from '@/core/values/read';

import type { BoundingBox } from './boundingBox';

const NULL_ISLAND_DEGREES = 0.0001;

export function toFinitePosition(point: { lat?: unknown; lng?: unknown } | undefined): LatLng | undefined {
  const { lat, lng } = point ?? {};
  return isFiniteNumber(lat) && isFiniteNumber(lng) ? { lat, lng } : undefined;
}

/** Rejects (0, 0), which usually means that the position is missing. */
export function isMappablePosition(point: { lat?: unknown; lng?: unknown }): point is LatLng {
  const { lat, lng } = point;
  if (!isFiniteNumber(lat) || !isFiniteNumber(lng) || Math.abs(lat) > 90 || Math.abs(lng) > 180) return false;
  return Math.abs(lat) >= NULL_ISLAND_DEGREES || Math.abs(lng) >= NULL_ISLAND_DEGREES;
}

/** A box doesn't wrap around at the antimeridian. */
export function isInsideBox(point: { lat?: unknown; lng?: unknown }, box: BoundingBox): boolean {
  return (
    isMappablePosition(point) &&
    point.lat >= box.south &&
    point.lat <= box.north &&
    point.lng >= box.west &&
    point.lng <= box.east
  );
}
