/** In points and points per second. Downward is positive. */
type SheetPan = { translation: number; velocity: number };
type SheetDragOutcome = 'close' | 'expand' | 'collapse' | 'stay';

/**
 * `resolve` only names the outcome for a drag; moving the sheet is left to the caller.
 */
export type SheetDragRule = {
  resolve: (pan: SheetPan, isExpanded: boolean) => SheetDragOutcome;
  spring: { damping: number; stiffness: number };
};

const CLOSE_DISTANCE = 110;
const EXPANDED_CLOSE_DISTANCE = 280;

export const CITY_SHEET_DRAG: SheetDragRule = {
  spring: { damping: 22, stiffness: 220 },
  resolve({ translation, velocity }, isExpanded) {
    // Closing is tested first, because such a drag also passes the lower limits for collapsing. An
    // expanded sheet collapses beyond 60.5 points (0.55 × 110) and closes beyond 280.
    if (isExpanded) {
      if (translation > EXPANDED_CLOSE_DISTANCE || velocity > 1100) return 'close';
      return translation > 0.55 * CLOSE_DISTANCE || velocity > 650 ? 'collapse' : 'stay';
    }
    if (translation > CLOSE_DISTANCE || velocity > 800) return 'close';
    return translation < -28 || velocity < -700 ? 'expand' : 'stay';
  },
};

export const COUNTRY_SHEET_DRAG: SheetDragRule = {
  spring: { damping: 20, stiffness: 100 },
  // Only the distance counts here: speed and the expanded state are ignored, so a quick short
  // flick leaves the sheet in place.
  resolve({ translation }) {
    if (translation > CLOSE_DISTANCE) return 'close';
    return translation < -24 ? 'expand' : 'stay';
  },
};
