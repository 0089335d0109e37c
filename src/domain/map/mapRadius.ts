import { type Coordinates, haversineDistanceMeters, type LatLng } from '@/core/geo/distance';
import { isFiniteNumber } from '@/core/values/read';

export const MAP_WALKING_RADIUS_METERS = 800;
export const MAP_NEARBY_RADIUS_METERS = 12_000;

export const MAP_RADIUS_FILTERS = [
  { id: 'walking', meters: MAP_WALKING_RADIUS_METERS },
  { id: 'nearby', meters: MAP_NEARBY_RADIUS_METERS },
  { id: 'city', meters: null },
] as const;
export type MapRadiusId = (typeof MAP_RADIUS_FILTERS)[number]['id'];

export function mapRadiusMeters(radiusId: MapRadiusId): number | null {
  return MAP_RADIUS_FILTERS.find(({ id }) => id === radiusId)?.meters ?? null;
}

export function resolveMapRadiusOrigin(
  radiusId: MapRadiusId,
  viewCenter: Coordinates,
  user?: LatLng | null,
): LatLng {
  const meters = mapRadiusMeters(radiusId);
  if (user && meters !== null && haversineDistanceMeters(user, viewCenter) <= meters) return user;
  return { lat: viewCenter.latitude, lng: viewCenter.longitude };
}

export function shouldKeepPinForRadius({
  radiusId,
  distanceMeters,
}: {
  radiusId: MapRadiusId;
  distanceMeters?: number | null;
}): boolean {
  const meters = mapRadiusMeters(radiusId);
  return (
    meters === null || (isFiniteNumber(distanceMeters) && distanceMeters >= 0 && distanceMeters <= meters)
  );
}
