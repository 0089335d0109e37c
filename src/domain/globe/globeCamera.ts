import type { LngLatTuple } from '@/domain/map/mapCoordinates';

export type GlobeCamera = { center: LngLatTuple; zoom: number; pitch: number; bearing: number };

export const DEFAULT_GLOBE_CAMERA: GlobeCamera = { center: [-78, 28], zoom: 1.35, pitch: 12, bearing: 0 };
export const WORLD_CUP_GLOBE_CAMERA: GlobeCamera = { center: [-40, 22], zoom: 1.12, pitch: 14, bearing: 0 };

/** A fan of any national team gets the view that shows both sides of the Atlantic. */
export function resolveGlobeCameraPreset(teamCodes?: readonly string[] | null): GlobeCamera {
  return teamCodes?.length ? WORLD_CUP_GLOBE_CAMERA : DEFAULT_GLOBE_CAMERA;
}

export function buildGlobeCityCamera(lat: number, lng: number): GlobeCamera {
  return { center: [lng, lat], zoom: 5.1, pitch: 22, bearing: 0 };
}
