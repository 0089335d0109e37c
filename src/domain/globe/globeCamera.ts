/*
 * Holds the globe's default camera and builds a closer one for a city.
 */
import type { LngLatTuple } from '@/domain/map/mapCoordinates';

export type GlobeCamera = { center: LngLatTuple; zoom: number; pitch: number; bearing: number };

export const DEFAULT_GLOBE_CAMERA: GlobeCamera = { center: [-78, 28], zoom: 1.35, pitch: 12, bearing: 0 };

/**
 * The centre is longitude first, unlike the parameters.
 */
export function buildGlobeCityCamera(lat: number, lng: number): GlobeCamera {
  return { center: [lng, lat], zoom: 5.1, pitch: 22, bearing: 0 };
}
