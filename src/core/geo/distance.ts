export type Coordinates = { latitude: number; longitude: number };
export type LatLng = { lat: number; lng: number };

const EARTH_RADIUS_KM = 6371;
export const KM_PER_MILE = 1.60934;

export function toRadians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}

function toCoordinates(point: Coordinates | LatLng): Coordinates {
  return 'latitude' in point ? point : { latitude: point.lat, longitude: point.lng };
}

export function haversineDistanceKm(a: Coordinates | LatLng, b: Coordinates | LatLng): number {
  const from = toCoordinates(a);
  const to = toCoordinates(b);
  const halfChordSquared =
    Math.sin(toRadians(to.latitude - from.latitude) / 2) ** 2 +
    Math.cos(toRadians(from.latitude)) *
      Math.cos(toRadians(to.latitude)) *
      Math.sin(toRadians(to.longitude - from.longitude) / 2) ** 2;
  // Rounding errors can give slightly more than 1 for two opposite points.
  return 2 * EARTH_RADIUS_KM * Math.asin(Math.min(1, Math.sqrt(halfChordSquared)));
}

export function haversineDistanceMeters(a: Coordinates | LatLng, b: Coordinates | LatLng): number {
  return haversineDistanceKm(a, b) * 1000;
}
