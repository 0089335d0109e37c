export type BoundingBox = { south: number; north: number; west: number; east: number };

export const KM_PER_DEGREE_LATITUDE = 111.32;

/** Near the poles, a degree of longitude is almost 0 km wide. This keeps the box from becoming infinitely wide. */
const MIN_LONGITUDE_SCALE = 0.05;

/** The box doesn't wrap around at the antimeridian. */
export function buildBboxAroundPoint(lat: number, lng: number, radiusKm: number): BoundingBox {
  const latSpan = radiusKm / KM_PER_DEGREE_LATITUDE;
  const lngSpan = latSpan / Math.max(MIN_LONGITUDE_SCALE, Math.cos((lat * Math.PI) / 180));
  return { south: lat - latSpan, north: lat + latSpan, west: lng - lngSpan, east: lng + lngSpan };
}
