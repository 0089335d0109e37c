/*
 * Finds the key of the area that holds a coordinate, and the box that belongs to an area key. When
 * the module loads, registered neighbourhoods and cities become areas on three levels, each with a
 * box and landmarks. A lookup goes through the levels from fine to coarse, keeps the areas whose
 * box holds the point and settles overlaps by the distance to the nearest landmark. The exported
 * bounds come from the same boxes, so both directions agree.
 */
import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { type BoundingBox, buildBboxAroundPoint } from '@/domain/geography/boundingBox';
import { isInsideBox, isMappablePosition } from '@/domain/geography/mappablePosition';
import { NEIGHBORHOODS } from '@/domain/geography/registry/neighborhoods';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

/**
 * Longitude comes before latitude here, unlike in the lookup's parameters. Readers take the values
 * by position, and the types would not notice a swap.
 */
export type AreaBounds = readonly [west: number, south: number, east: number, north: number];

const DRAWN_BOUNDS = new Map<string, AreaBounds>([
  ['manhattan', [-74.02, 40.7, -73.907, 40.879]],
  ['brooklyn', [-74.042, 40.57, -73.833, 40.739]],
  ['queens', [-73.963, 40.541, -73.7, 40.801]],
  ['bronx', [-73.934, 40.785, -73.765, 40.916]],
  ['staten-island', [-74.256, 40.496, -74.052, 40.649]],
  ['jersey-city', [-74.117, 40.666, -74.026, 40.769]],
  ['hoboken', [-74.044, 40.733, -74.02, 40.759]],
  ['newark', [-74.251, 40.674, -74.112, 40.788]],
  ['harlem', [-73.961, 40.797, -73.929, 40.834]],
  ['lower-east-side', [-73.993, 40.71, -73.974, 40.722]],
  ['east-village', [-73.992, 40.722, -73.972, 40.734]],
  ['west-village', [-74.011, 40.728, -73.998, 40.741]],
  ['hells-kitchen', [-74.003, 40.755, -73.984, 40.772]],
  ['tribeca', [-74.014, 40.712, -74.002, 40.725]],
  ['upper-west-side', [-73.992, 40.772, -73.964, 40.804]],
  ['williamsburg', [-73.969, 40.699, -73.934, 40.724]],
  ['bushwick', [-73.934, 40.681, -73.903, 40.71]],
  ['greenpoint', [-73.962, 40.724, -73.934, 40.739]],
  ['dumbo', [-73.995, 40.7, -73.981, 40.706]],
  ['park-slope', [-73.992, 40.66, -73.97, 40.684]],
  ['bed-stuy', [-73.961, 40.678, -73.919, 40.699]],
  ['astoria', [-73.937, 40.755, -73.9, 40.782]],
  ['long-island-city', [-73.961, 40.739, -73.93, 40.756]],
  ['miami-beach', [-80.155, 25.763, -80.117, 25.872]],
  ['wynwood', [-80.206, 25.794, -80.19, 25.811]],
  ['brickell', [-80.201, 25.75, -80.185, 25.77]],
  ['little-havana', [-80.239, 25.758, -80.201, 25.779]],
  ['south-beach', [-80.146, 25.763, -80.125, 25.798]],
]);

/** Points near the edge of a borough. Without them, some places near the edge would be assigned to the next borough. */
const SHORE_LANDMARKS = [
  { cityKey: 'bronx', lat: 40.8296, lng: -73.9262 },
  { cityKey: 'bronx', lat: 40.858, lng: -73.911 },
  { cityKey: 'manhattan', lat: 40.8677, lng: -73.9212 },
  { cityKey: 'manhattan', lat: 40.7736, lng: -73.9566 },
  { cityKey: 'manhattan', lat: 40.7489, lng: -73.972 },
  { cityKey: 'queens', lat: 40.7044, lng: -73.9018 },
];

/**
 * Used for an area that has neither a drawn nor a registered box.
 */
const RADIUS_KM = { neighborhood: 1, suburb: 4, city: 25 };

interface Area {
  key: string;
  box: BoundingBox;
  /**
   * Starts with the area's own centre, so the list is not empty and the minimum distance to it
   * stays finite.
   */
  landmarks: readonly LatLng[];
}

/**
 * A drawn box wins over a registered one, and a box around the centre is the last resort.
 * Neighbourhoods and shore points whose cityKey is this key become extra landmarks, so a large
 * area is not judged by its middle alone.
 */
function toArea(key: string, center: LatLng, radiusKm: number, registeredBox?: BoundingBox): Area {
  const drawn = DRAWN_BOUNDS.get(key);
  return {
    key,
    box: drawn
      ? { west: drawn[0], south: drawn[1], east: drawn[2], north: drawn[3] }
      : (registeredBox ?? buildBboxAroundPoint(center.lat, center.lng, radiusKm)),
    landmarks: [center, ...[...NEIGHBORHOODS, ...SHORE_LANDMARKS].filter(({ cityKey }) => cityKey === key)],
  };
}

/** From the smallest areas to the largest. */
const AREA_LEVELS: readonly Area[][] = [
  NEIGHBORHOODS.map((neighborhood) => toArea(neighborhood.key, neighborhood, RADIUS_KM.neighborhood)),
  SUPPORTED_CITIES.filter((city) => city.parentCityKey).map((city) =>
    toArea(city.cityKey, city, RADIUS_KM.suburb),
  ),
  SUPPORTED_CITIES.filter((city) => !city.parentCityKey).map((city) =>
    toArea(city.cityKey, city, RADIUS_KM.city, city.bbox),
  ),
];

export const AREA_BOUNDS: ReadonlyMap<string, AreaBounds> = new Map(
  AREA_LEVELS.flat().map(({ key, box }) => [key, [box.west, box.south, box.east, box.north]]),
);

export function getAreaBounds(areaKey: string): AreaBounds | undefined {
  return AREA_BOUNDS.get(areaKey);
}

/** The boxes of neighbouring areas overlap. Among areas of the same level, the one with the nearest landmark wins. */
export function resolveAreaIdFromCoordinates(lat: unknown, lng: unknown): string | null {
  const point = { lat, lng };
  // The check also narrows the unknown values to numbers, which the distance calculation needs.
  if (!isMappablePosition(point)) return null;
  const distanceTo = ({ landmarks }: Area) =>
    Math.min(...landmarks.map((mark) => haversineDistanceKm(point, mark)));

  // The order of the levels decides here: 40.712, -73.955 lies in the boxes of both williamsburg
  // and brooklyn, and the neighbourhood wins because its level is searched first.
  for (const areas of AREA_LEVELS) {
    // For example, 40.8296, -73.9262 lies in the drawn boxes of both manhattan and bronx. It is
    // itself a bronx landmark, so its distance to the bronx is 0 and that area sorts first.
    const [nearest] = areas
      .filter(({ box }) => isInsideBox(point, box))
      .sort((a, b) => distanceTo(a) - distanceTo(b));
    if (nearest) return nearest.key;
  }
  return null;
}
