import { isValidLatLng } from '@/core/geo/position';
import type { LatLngTuple } from '@/domain/events/discoveryEvent';

function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = (sorted.length - 1) / 2;
  return ((sorted[Math.floor(middle)] ?? 0) + (sorted[Math.ceil(middle)] ?? 0)) / 2;
}

/** The real position nearest to the median, which one stray event cannot drag out to sea. */
export function representativeEventCoordinate(coordinates: readonly LatLngTuple[]): LatLngTuple | null {
  const usable = coordinates.filter(([lat, lng]) => isValidLatLng(lat, lng) && (lat !== 0 || lng !== 0));
  const medianLat = median(usable.map(([lat]) => lat));
  const medianLng = median(usable.map(([, lng]) => lng));
  const offCenter = ([lat, lng]: LatLngTuple) => (lat - medianLat) ** 2 + (lng - medianLng) ** 2;
  return usable.sort((a, b) => offCenter(a) - offCenter(b) || a[0] - b[0] || a[1] - b[1])[0] ?? null;
}
