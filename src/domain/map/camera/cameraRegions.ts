import type { LatLng } from '@/core/geo/distance';
import { clamp } from '@/core/values/numbers';

import {
  MAX_CAMERA_ZOOM,
  type MapCameraChange,
  type MapRegion,
  MIN_CAMERA_ZOOM,
  regionAroundPoints,
  squareRegion,
} from '../mapGeometry';

const NEW_YORK_REGION = squareRegion(40.7128, -74.006, 0.1);
const FIT_MARGIN_DEGREES = 0.04;
const VENUE_DELTA = 0.015;

export function computeCityMapFitRegion(pins: readonly LatLng[]): MapRegion {
  const region = regionAroundPoints(pins);
  if (!region) return NEW_YORK_REGION;
  return {
    ...region,
    latitudeDelta: region.latitudeDelta + FIT_MARGIN_DEGREES,
    longitudeDelta: region.longitudeDelta + FIT_MARGIN_DEGREES,
  };
}

const limitDelta = (delta: number) => (Number.isFinite(delta) ? clamp(delta, 0.0005, 180) : VENUE_DELTA);

function cameraToRegion(camera: MapCameraChange | null | undefined): MapRegion | null {
  if (!camera?.center.every(Number.isFinite)) return null;
  const [lng, lat] = camera.center;
  return squareRegion(lat, lng, limitDelta(360 / 2 ** clamp(camera.zoom, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM)));
}

/** Where a zoom button leads: one step in for a `delta` above 0, else one step out. */
export function resolvePreservedCenterZoomRegion(view: {
  currentRegion?: MapRegion | null;
  currentCamera?: MapCameraChange | null;
  fallbackRegion: MapRegion;
  delta: number;
}): MapRegion {
  const base = view.currentRegion ?? cameraToRegion(view.currentCamera) ?? view.fallbackRegion;
  const factor = view.delta > 0 ? 0.5 : 2;
  return {
    ...base,
    latitudeDelta: limitDelta(base.latitudeDelta * factor),
    longitudeDelta: limitDelta(base.longitudeDelta * factor),
  };
}
