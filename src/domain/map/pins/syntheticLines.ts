/*
 * Finds and removes pins that stand in evenly spaced vertical lines. Pins are grouped by
 * longitude, and each group that is long enough is tested for equal latitude steps. The filter
 * then drops pins by the flagged ids.
 */
import type { LatLng } from '@/core/geo/distance';
import { groupBy } from '@/core/values/lists';

import { logMapPinOnSyntheticLine } from './pinLog';

type PlacedPin = LatLng & { id: string };

const MIN_RUN_LENGTH = 5;
const STEP_DEGREES = { min: 0.0008, max: 0.025 };
/**
 * The larger of the two applies, so the 6 percent share takes over for steps above roughly 0.00083
 * degrees.
 */
const STEP_TOLERANCE = { degrees: 0.00005, share: 0.06 };

function isEvenlySpaced(pins: readonly PlacedPin[]): boolean {
  // The gaps are only meaningful between neighbours, so the latitudes are sorted first.
  const lats = pins.map(({ lat }) => lat).sort((a, b) => a - b);
  const gaps = lats.slice(1).map((lat, index) => lat - (lats[index] ?? lat));
  // The first gap is the reference for all others. With latitudes 0.005 apart the tolerance is
  // 0.0003, so a gap of 0.0052 passes and one of 0.0054 clears the whole run. Two pins at the
  // lowest latitude give a step of 0, which is below the minimum.
  const [step = 0] = gaps;
  const tolerance = Math.max(STEP_TOLERANCE.degrees, STEP_TOLERANCE.share * step);
  return (
    step >= STEP_DEGREES.min &&
    step <= STEP_DEGREES.max &&
    gaps.every((gap) => Math.abs(gap - step) <= tolerance)
  );
}

/** Finds pins at even distances along one meridian. Real venues never line up like this, so a script placed them. */
export function detectSyntheticVerticalLinePinIds(
  pins: readonly PlacedPin[],
  minPins = MIN_RUN_LENGTH,
): Set<string> {
  const placed = pins.filter(({ lat, lng }) => Number.isFinite(lat) && Number.isFinite(lng));
  const flagged = new Set<string>();
  // Longitudes count as equal if they agree to six decimals.
  for (const run of groupBy(placed, ({ lng }) => lng.toFixed(6)).values()) {
    // `minPins` can raise the required length but not lower it below 5.
    if (run.length < Math.max(minPins, MIN_RUN_LENGTH) || !isEvenlySpaced(run)) continue;
    for (const pin of run) {
      flagged.add(pin.id);
      logMapPinOnSyntheticLine(pin, run.length);
    }
  }
  return flagged;
}

export function filterProductionMapPinCoordinates<Pin extends PlacedPin>(pins: Pin[]): Pin[] {
  const flagged = detectSyntheticVerticalLinePinIds(pins);
  // If nothing is flagged, the same array is returned, not a copy. Pins with non-finite
  // coordinates are ignored by the detection and so stay in the list.
  return flagged.size > 0 ? pins.filter(({ id }) => !flagged.has(id)) : pins;
}
