/*
 * Computes a map region that holds the given pins with a margin, or a fixed New York region when
 * the pins yield none.
 */
import type { LatLng } from '@/core/geo/distance';

import { type MapRegion, regionAroundPoints, squareRegion } from '../mapGeometry';

const NEW_YORK_REGION = squareRegion(40.7128, -74.006, 0.1);
/**
 * Added to the whole span, so each side gains half of it, 0.02 degrees.
 */
const FIT_MARGIN_DEGREES = 0.04;

export function computeCityMapFitRegion(pins: readonly LatLng[]): MapRegion {
  const region = regionAroundPoints(pins);
  if (!region) return NEW_YORK_REGION;
  return {
    ...region,
    latitudeDelta: region.latitudeDelta + FIT_MARGIN_DEGREES,
    longitudeDelta: region.longitudeDelta + FIT_MARGIN_DEGREES,
  };
}
