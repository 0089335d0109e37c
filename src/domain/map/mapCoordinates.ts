import type { LatLng } from '@/core/geo/distance';
import { isFiniteNumber, readArray, readNumeric } from '@/core/values/read';
import { unswapLatLngIfNeeded } from '@/domain/places/coordinateSwap';

/** The order that the map provider takes. Inside the app, latitude comes first. */
export type LngLatTuple = [lng: number, lat: number];

const toFixedDegrees = (degrees: number) => degrees.toFixed(6);

export function isValidLatLng(lat: unknown, lng: unknown): boolean {
  return isFiniteNumber(lat) && isFiniteNumber(lng) && Math.abs(lat) <= 90 && Math.abs(lng) <= 180;
}

/** Reads numbers or numeric texts, and mends a swapped pair. */
export function readLatLngTuple(value: unknown): LatLng | null {
  const items = readArray(value);
  const first = readNumeric(items[0]);
  const second = readNumeric(items[1]);
  if (first === null || second === null) return null;

  const { lat, lng } = unswapLatLngIfNeeded(first, second);
  return isValidLatLng(lat, lng) ? { lat, lng } : null;
}

/** Six decimals, so that rounding noise between two loads cannot move a marker. */
export function freezeMapPinCoordinate({ lat, lng }: LatLng): LatLng {
  return { lat: Number(toFixedDegrees(lat)), lng: Number(toFixedDegrees(lng)) };
}

export function toMapboxPinCoordinate(point: LatLng): LngLatTuple {
  const { lat, lng } = freezeMapPinCoordinate(point);
  return [lng, lat];
}

export function mapPinCoordinateKey({ lat, lng }: LatLng): string {
  return `${toFixedDegrees(lng)},${toFixedDegrees(lat)}`;
}

/** For pins and globe clusters alike. */
export function stableMapPinCoordinateKey({ id, lat, lng }: LatLng & { id: string }): string {
  return `${id}:${toFixedDegrees(lat)},${toFixedDegrees(lng)}`;
}
