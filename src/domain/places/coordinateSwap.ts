/** Corrects a place in North or Central America whose position was stored with the longitude first. */
export function unswapLatLngIfNeeded(
  first: number,
  second: number,
): { lat: number; lng: number; swapped: boolean } {
  const swapped = first >= -170 && first <= -35 && second >= 5 && second <= 55 && -first > second;
  return swapped ? { lat: second, lng: first, swapped } : { lat: first, lng: second, swapped };
}
