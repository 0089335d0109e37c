import { isFiniteNumber } from '../values/read';

export function isValidLatLng(lat: unknown, lng: unknown): boolean {
  return isFiniteNumber(lat) && isFiniteNumber(lng) && Math.abs(lat) <= 90 && Math.abs(lng) <= 180;
}

/** Refuses 0, 0 too, which stands for a missing position far more often than for the Gulf of Guinea. */
export function isKnownLatLng(lat: unknown, lng: unknown): boolean {
  return isValidLatLng(lat, lng) && (lat !== 0 || lng !== 0);
}
