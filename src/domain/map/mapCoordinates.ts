import type { LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { readArray, readNumber } from '@/core/values/read';
import { unswapLatLngIfNeeded } from '@/domain/places/coordinateSwap';

/** The order that the map provider expects. Elsewhere in the app, latitude comes first. */
export type LngLatTuple = [lng: number, lat: number];

const PLAIN_DECIMAL = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?$/i;

const toFixedDegrees = (degrees: number) => degrees.toFixed(6);

/** Stricter than `Number`, which would accept "0x10" as degrees. */
export function parseMapCoordinateValue(value: unknown): number | null {
  return readNumber(typeof value === 'string' && PLAIN_DECIMAL.test(value.trim()) ? Number(value) : value);
}

export function readLatLngTuple(value: unknown): LatLng | null {
  const items = readArray(value);
  const first = parseMapCoordinateValue(items[0]);
  const second = parseMapCoordinateValue(items[1]);
  if (first === null || second === null) return null;

  const { lat, lng } = unswapLatLngIfNeeded(first, second);
  return isValidLatLng(lat, lng) ? { lat, lng } : null;
}

/** Rounds to six decimals, so that small differences between two loads don't move a marker. */
export function freezeMapPinCoordinate({ lat, lng }: LatLng): LatLng {
  return { lat: Number(toFixedDegrees(lat)), lng: Number(toFixedDegrees(lng)) };
}

export function toMapboxPinCoordinate(point: LatLng): LngLatTuple {
  const { lat, lng } = freezeMapPinCoordinate(point);
  return [lng, lat];
}
