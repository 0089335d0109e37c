import { useEffectEvent, useLayoutEffect, useState } from 'react';

import { useReducedMotion } from '../motion/useReducedMotion';
import type { SheetMotion, SheetPan, SheetPlacement } from './draggableSheetTypes';

const AT_ONCE: SheetMotion = { duration: 0 };

/**
 * Reports the end of a drag to the sheet's owner. `release` is the same function on every render, so that a running
 * gesture isn't recreated. `lastPan` is a new object after each drag, so that the sheet settles even if `restsAt`
 * didn't change.
 */
export function useSheetRelease({ motion, onRelease }: Pick<SheetPlacement, 'motion' | 'onRelease'>) {
  const [lastPan, release] = useState<SheetPan | null>(null);
  const report = useEffectEvent(onRelease);
  useLayoutEffect(() => {
    if (lastPan) report(lastPan);
  }, [lastPan]);

  return { lastPan, release, settling: useReducedMotion() ? AT_ONCE : motion };
}
