import { useCallback, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';

import type { TourTarget } from '@/domain/shell/guidedTour';
import { isCurrentTourTarget, useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

// Measure several times, because a control may still be sliding into place when its step starts.
const REMEASUREMENTS = 11;
const REMEASURE_INTERVAL_MS = 100;

interface GuidedTourTargetProps extends Pick<ViewProps, 'style' | 'onLayout' | 'children'> {
  target?: TourTarget;
}

export function GuidedTourTarget({ target, onLayout, ...props }: GuidedTourTargetProps) {
  const view = useRef<View>(null);
  const isCurrent = useGuidedTourStore((state) => isCurrentTourTarget(state, target));
  const { width: windowWidth, height: windowHeight } = useResponsive();

  const measure = useCallback(() => {
    view.current?.measureInWindow((x, y, width, height) => {
      const tour = useGuidedTourStore.getState();
      const isUsable = width > 0 && height > 0 && [x, y, width, height].every(Number.isFinite);
      if (target && view.current && isUsable && isCurrentTourTarget(tour, target)) {
        tour.setAnchor(target, { x, y, width, height });
      }
    });
  }, [target]);

  useEffect(() => {
    if (!isCurrent || !target) return;
    const frame = requestAnimationFrame(measure);
    const timers = Array.from({ length: REMEASUREMENTS }, (_, index) =>
      setTimeout(measure, (index + 1) * REMEASURE_INTERVAL_MS),
    );
    return () => {
      cancelAnimationFrame(frame);
      timers.forEach(clearTimeout);
      useGuidedTourStore.getState().setAnchor(target, null);
    };
  }, [isCurrent, target, measure, windowWidth, windowHeight]);

  function handleLayout(event: LayoutChangeEvent) {
    onLayout?.(event);
    if (isCurrent) requestAnimationFrame(measure);
  }

  return <View {...props} ref={view} collapsable={false} onLayout={handleLayout} />;
}
