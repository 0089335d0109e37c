// In points and points per second. Downward is positive.
const MAP_SHEET_SWIPE_UP_TRANSLATION = -30;
const MAP_SHEET_SWIPE_UP_VELOCITY = -400;
const MAP_SHEET_SWIPE_DOWN_EXPANDED_TRANSLATION = 30;
const MAP_SHEET_SWIPE_DOWN_EXPANDED_VELOCITY = 400;
const MAP_SHEET_SWIPE_DOWN_PEEK_TRANSLATION = 40;
const MAP_SHEET_SWIPE_DOWN_PEEK_VELOCITY = 500;

export type MapSheetGestureOutcome = 'expand' | 'collapse' | 'close' | 'snap_expanded' | 'snap_peek';

type GestureEnd = {
  state: 'peek' | 'expanded';
  translationY: number;
  velocityY: number;
  /** 0 at the peek position, and minus `expandDelta` when fully expanded. */
  offsetY: number;
  dismissThreshold: number;
  expandDelta: number;
};

export function resolveMapSheetGestureEnd({
  state,
  translationY,
  velocityY,
  offsetY,
  dismissThreshold,
  expandDelta,
}: GestureEnd): MapSheetGestureOutcome {
  if (state === 'expanded') {
    const goesDown =
      translationY > MAP_SHEET_SWIPE_DOWN_EXPANDED_TRANSLATION ||
      velocityY > MAP_SHEET_SWIPE_DOWN_EXPANDED_VELOCITY ||
      offsetY > 0.35 * dismissThreshold;
    return goesDown ? 'collapse' : 'snap_expanded';
  }

  const goesUp =
    translationY < MAP_SHEET_SWIPE_UP_TRANSLATION ||
    velocityY < MAP_SHEET_SWIPE_UP_VELOCITY ||
    offsetY < -0.42 * expandDelta;
  if (goesUp) return 'expand';

  const goesDown =
    translationY > MAP_SHEET_SWIPE_DOWN_PEEK_TRANSLATION ||
    velocityY > MAP_SHEET_SWIPE_DOWN_PEEK_VELOCITY ||
    offsetY > dismissThreshold;
  return goesDown ? 'close' : 'snap_peek';
}
