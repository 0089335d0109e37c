import { useState } from 'react';

import type { SheetPan, SheetPlacement } from '@design/gestures/draggableSheetTypes';

import { type MapSheetGestureOutcome, resolveMapSheetGestureEnd } from '@/domain/map/sheets/sheetGesture';

type Rest = 'peek' | 'expanded' | 'closed';

const DISMISS_THRESHOLD = 80;
const LOWEST_DRAG = 2.2 * DISMISS_THRESHOLD;
const SETTLE = { duration: 220 };

const REST_AFTER: Record<MapSheetGestureOutcome, Rest> = {
  expand: 'expanded',
  snap_expanded: 'expanded',
  collapse: 'peek',
  snap_peek: 'peek',
  close: 'closed',
};

export function useMapSheetDrag(peekHeight: number, expandedHeight: number, onDismiss: () => void) {
  const [rest, setRest] = useState<Rest>('peek');
  const expandDelta = expandedHeight - peekHeight;
  const isExpanded = rest === 'expanded';

  function handlePanEnd({ translation, velocity }: SheetPan) {
    if (rest === 'closed') return;
    const outcome = resolveMapSheetGestureEnd({
      state: rest,
      translationY: translation,
      velocityY: velocity,
      offsetY: isExpanded ? translation - expandDelta : translation,
      dismissThreshold: DISMISS_THRESHOLD,
      expandDelta,
    });
    setRest(REST_AFTER[outcome]);
  }

  function finishDismiss() {
    if (rest === 'closed') onDismiss();
  }

  const placement: SheetPlacement = {
    restsAt: { expanded: 0, peek: expandDelta, closed: expandedHeight }[rest],
    entersFrom: expandedHeight,
    lowest: rest === 'closed' ? expandedHeight : expandDelta + LOWEST_DRAG,
    motion: SETTLE,
    onRelease: handlePanEnd,
    onRest: finishDismiss,
  };

  return {
    isExpanded,
    placement,
    toggle: () => setRest(isExpanded ? 'peek' : 'expanded'),
    close: () => setRest('closed'),
  };
}
