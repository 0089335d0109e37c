import { useEffectEvent, useLayoutEffect, useState } from 'react';

import { useReducedMotion } from '../motion/useReducedMotion';
import type { SheetMotion, SheetPan, SheetPlacement } from './draggableSheetTypes';

const AT_ONCE: SheetMotion = { duration: 0 };

/**
 * Calls `onRelease` at the end of a drag.
 *
 * - `release` is the same function on every render, so that a running gesture isn't recreated.
 * - `lastPan` is a new object after each drag. An effect that depends on it can move the sheet back to its resting
 *   position, even if that position is the same as before.
 */
export function useSheetRelease({ motion, onRelease }: Pick<SheetPlacement, 'motion' | 'onRelease'>) {
  const [lastPan, release] = useState<SheetPan | null>(null);
  const report = useEffectEvent(onRelease);
  useLayoutEffect(() => {
    if (lastPan) report(lastPan);
  }, [lastPan]);

  return { lastPan, release, settling: useReducedMotion() ? AT_ONCE : motion };
}
