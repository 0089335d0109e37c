import type { LatLng } from '@/core/geo/distance';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber } from '@/core/values/read';
import type { BoundingBox } from '@/domain/geography/boundingBox';

import { type LngLatTuple, readLatLngTuple } from './mapCoordinates';

export interface MapRegion {
  latitude: number;
  longitude: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

/** A `west` greater than `east` means that the bounds cross the antimeridian. */
export type MapBounds = BoundingBox;

export interface MapCameraChange {
  zoom: number;
  center: LngLatTuple;
  bounds: MapBounds;
  /**
   * The corners of the part of the map where pins are fully visible, in order. A tilted map shows only a part of its
   * bounds.
   */
  outline?: readonly LngLatTuple[];
}

export interface MapCameraState {
  mapCamera?: MapCameraChange | null;
  /** The region that the app last told the map to show. */
  cameraRegion?: MapRegion | null;
  fallbackRegion: MapRegion;
}

const MIN_CAMERA_ZOOM = 1;
const MAX_CAMERA_ZOOM = 22;

const SMALLEST_ZOOMED_DELTA = 0.01;
const SELECTION_SLACK_DEGREES = 0.002;

export function regionToZoom({ latitudeDelta, longitudeDelta }: MapRegion): number {
  const delta = Math.max(latitudeDelta, longitudeDelta, SMALLEST_ZOOMED_DELTA);
  return Math.max(MIN_CAMERA_ZOOM, Math.log2(360 / delta));
}

export function squareRegion(latitude: number, longitude: number, delta: number): MapRegion {
  return { latitude, longitude, latitudeDelta: delta, longitudeDelta: delta };
}

export function zoomToRegionCenter(latitude: number, longitude: number, zoom: number): MapRegion {
  return squareRegion(latitude, longitude, 360 / 2 ** zoom);
}

export function resolveMarkerDisplayZoom(region: MapRegion, cameraZoom?: number | null): number {
  const isUsable =
    isFiniteNumber(cameraZoom) && clamp(cameraZoom, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM) === cameraZoom;
  return isUsable ? cameraZoom : regionToZoom(region);
}

export function regionToBounds({ latitude, longitude, latitudeDelta, longitudeDelta }: MapRegion): MapBounds {
  return {
    north: latitude + latitudeDelta / 2,
    south: latitude - latitudeDelta / 2,
    east: longitude + longitudeDelta / 2,
    west: longitude - longitudeDelta / 2,
  };
}

export function boundsToRegion({ north, south, east, west }: BoundingBox): MapRegion {
  return {
    latitude: (north + south) / 2,
    longitude: (east + west) / 2,
    latitudeDelta: north - south,
    longitudeDelta: east - west,
  };
}

export function regionAroundPoints(points: readonly LatLng[]): MapRegion | null {
  if (points.length === 0) return null;
  const lats = points.map(({ lat }) => lat);
  const lngs = points.map(({ lng }) => lng);
  return boundsToRegion({
    north: Math.max(...lats),
    south: Math.min(...lats),
    east: Math.max(...lngs),
    west: Math.min(...lngs),
  });
}

const toStableKey = (values: number[], decimals: number) =>
  values.map((value) => value.toFixed(decimals)).join(':');

export function mapBoundsToStableKey(bounds: MapBounds | null | undefined): string | null {
  return bounds ? toStableKey([bounds.north, bounds.south, bounds.east, bounds.west], 4) : null;
}

export function resolveEffectiveMapZoom({ mapCamera, cameraRegion, fallbackRegion }: MapCameraState): number {
  return isFiniteNumber(mapCamera?.zoom) ? mapCamera.zoom : regionToZoom(cameraRegion ?? fallbackRegion);
}

export function resolveEffectiveMapBounds({
  mapCamera,
  cameraRegion,
}: Partial<MapCameraState>): MapBounds | null {
  return mapCamera?.bounds ?? (cameraRegion ? regionToBounds(cameraRegion) : null);
}

export function isInMapBounds(lat: number, lng: number, { north, south, east, west }: MapBounds): boolean {
  if (!Number.isFinite(lng) || !(lat >= south && lat <= north)) return false;
  return west <= east ? lng >= west && lng <= east : lng >= west || lng <= east;
}

/** Whether the point is inside the polygon with these corners. Without corners, every point is inside. */
export function isInMapOutline({ lat, lng }: LatLng, outline: readonly LngLatTuple[] = []): boolean {
  const edgesToTheEast = outline.filter(([endLng, endLat], index) => {
    const [startLng, startLat] = outline.at(index - 1) ?? [endLng, endLat];
    if (startLat > lat === endLat > lat) return false;
    return lng < endLng + ((lat - endLat) / (startLat - endLat)) * (startLng - endLng);
  });
  return outline.length === 0 || edgesToTheEast.length % 2 === 1;
}

/** Allows a small margin, for a pin that is partly in view. */
export function isPinCoordinateInMapBounds(point: LatLng, bounds: MapBounds | null | undefined): boolean {
  if (!bounds) return true;
  return isInMapBounds(point.lat, point.lng, {
    north: bounds.north + SELECTION_SLACK_DEGREES,
    south: bounds.south - SELECTION_SLACK_DEGREES,
    east: bounds.east + SELECTION_SLACK_DEGREES,
    west: bounds.west - SELECTION_SLACK_DEGREES,
  });
}

export function filterPinsInBounds<Pin extends LatLng>(
  pins: Pin[],
  bounds: MapBounds | null | undefined,
): Pin[] {
  return bounds ? pins.filter(({ lat, lng }) => isInMapBounds(lat, lng, bounds)) : pins;
}

export function filterClustersInBounds<Cluster extends { coordinates: unknown }>(
  clusters: Cluster[],
  bounds: MapBounds | null | undefined,
): Cluster[] {
  if (!bounds) return clusters;
  return clusters.filter(({ coordinates }) => {
    const point = readLatLngTuple(coordinates);
    return point !== null && isInMapBounds(point.lat, point.lng, bounds);
  });
}
