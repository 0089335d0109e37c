export type BoundingBox = { south: number; north: number; west: number; east: number };

export const KM_PER_DEGREE_LATITUDE = 111.32;

/** Keeps the box finite near the poles, where a degree of longitude shrinks to nothing. */
const MIN_LONGITUDE_SCALE = 0.05;

/** The box is not wrapped at the antimeridian. */
export function buildBboxAroundPoint(lat: number, lng: number, radiusKm: number): BoundingBox {
  const latSpan = radiusKm / KM_PER_DEGREE_LATITUDE;
  const lngSpan = latSpan / Math.max(MIN_LONGITUDE_SCALE, Math.cos((lat * Math.PI) / 180));
  return { south: lat - latSpan, north: lat + latSpan, west: lng - lngSpan, east: lng + lngSpan };
}
