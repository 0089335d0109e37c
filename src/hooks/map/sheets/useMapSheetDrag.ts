import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import {
  Animated,
  PanResponder,
  type PanResponderCallbacks,
  type PanResponderGestureState,
} from 'react-native';

import { resolveMapSheetGestureEnd } from '@/domain/map/sheets/sheetGesture';
import { animateTo } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';

const DISMISS_THRESHOLD = 80;
const SETTLE_MS = 220;

type Rest = { at: 'peek' | 'expanded' | 'closed' };

/** Sideways movement is left to the row of actions. */
const isVertical = ({ dx, dy }: PanResponderGestureState) => Math.abs(dx) < 24 && (dy < -8 || dy > 12);

/** Moves a sheet of its full height between peeking, expanded and gone. */
export function useMapSheetDrag(peekHeight: number, expandedHeight: number, onDismiss: () => void) {
  const reducedMotion = useReducedMotion();
  const expandDelta = expandedHeight - peekHeight;
  // A new object for every move, so that a drag which ends where it began still settles.
  const [rest, setRest] = useState<Rest>({ at: 'peek' });
  const [position] = useState(() => new Animated.Value(expandedHeight));
  const [drag] = useState(() => new Animated.Value(0));
  const [areDetailsAtTop, setAreDetailsAtTop] = useState(true);

  const dismiss = useEffectEvent(onDismiss);
  useEffect(() => {
    const target = { expanded: 0, peek: expandDelta, closed: expandedHeight }[rest.at];
    const duration = reducedMotion ? 0 : SETTLE_MS;
    const move = Animated.parallel([animateTo(position, target, duration), animateTo(drag, 0, duration)]);
    move.start(({ finished }) => finished && rest.at === 'closed' && dismiss());
    return () => move.stop();
  }, [rest, expandDelta, expandedHeight, reducedMotion, position, drag]);

  const follow = useMemo((): PanResponderCallbacks => {
    const state = rest.at === 'expanded' ? 'expanded' : 'peek';
    function release({ dy, vy }: PanResponderGestureState) {
      const outcome = resolveMapSheetGestureEnd({
        state,
        translationY: dy,
        velocityY: vy * 1000,
        offsetY: state === 'expanded' ? dy - expandDelta : dy,
        dismissThreshold: DISMISS_THRESHOLD,
        expandDelta,
      });
      if (outcome === 'close') setRest({ at: 'closed' });
      else setRest({ at: outcome === 'expand' || outcome === 'snap_expanded' ? 'expanded' : 'peek' });
    }
    return {
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, { dy }) => drag.setValue(dy),
      onPanResponderRelease: (_event, gesture) => release(gesture),
      onPanResponderTerminate: () => setRest({ at: state }),
    };
  }, [rest.at, expandDelta, drag]);

  const responder = useMemo(
    () =>
      PanResponder.create({
        ...follow,
        onMoveShouldSetPanResponderCapture: (_event, gesture) => isVertical(gesture),
        onStartShouldSetPanResponder: () => true,
      }),
    [follow],
  );
  // The details scroll; only a pull down from their top moves the sheet.
  const detailsResponder = useMemo(
    () =>
      PanResponder.create({
        ...follow,
        onMoveShouldSetPanResponderCapture: (_event, gesture) =>
          areDetailsAtTop && gesture.dy > 0 && isVertical(gesture),
      }),
    [follow, areDetailsAtTop],
  );

  const translateY = useMemo(
    () =>
      Animated.add(position, drag).interpolate({
        inputRange: [0, 1],
        outputRange: [0, 1],
        extrapolateLeft: 'clamp',
      }),
    [position, drag],
  );

  const isExpanded = rest.at === 'expanded';
  return {
    isExpanded,
    translateY,
    dragHandlers: responder.panHandlers,
    detailsDragHandlers: detailsResponder.panHandlers,
    onDetailsScroll: (offset: number) => setAreDetailsAtTop(offset <= 0),
    toggle: () => setRest({ at: isExpanded ? 'peek' : 'expanded' }),
    close: () => setRest({ at: 'closed' }),
  };
}
