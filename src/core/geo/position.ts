import { isFiniteNumber } from '../values/read';

export function isValidLatLng(lat: unknown, lng: unknown): boolean {
  return isFiniteNumber(lat) && isFiniteNumber(lng) && Math.abs(lat) <= 90 && Math.abs(lng) <= 180;
}

/** Also rejects 0, 0, which usually means a missing position. */
export function isKnownLatLng(lat: unknown, lng: unknown): boolean {
  return isValidLatLng(lat, lng) && (lat !== 0 || lng !== 0);
}
