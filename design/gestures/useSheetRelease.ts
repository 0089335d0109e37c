import { useEffectEvent, useLayoutEffect, useState } from 'react';

import { useReducedMotion } from '../motion/useReducedMotion';
import type { SheetMotion, SheetPan, SheetPlacement } from './draggableSheetTypes';

const AT_ONCE: SheetMotion = { duration: 0 };

/**
 * Hands the end of a drag to the sheet's owner. `release` keeps its identity, so that a gesture is not remade
 * under the finger, and `lastPan` is new each time, so that a drag which changes nothing still settles.
 */
export function useSheetRelease({ motion, onRelease }: Pick<SheetPlacement, 'motion' | 'onRelease'>) {
  const [lastPan, release] = useState<SheetPan | null>(null);
  const report = useEffectEvent(onRelease);
  useLayoutEffect(() => {
    if (lastPan) report(lastPan);
  }, [lastPan]);

  return { lastPan, release, settling: useReducedMotion() ? AT_ONCE : motion };
}
