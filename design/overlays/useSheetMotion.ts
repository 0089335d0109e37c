import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { Animated, type LayoutChangeEvent, PanResponder, useWindowDimensions } from 'react-native';

import { animateTo } from '../motion/animateTo';
import { useReducedMotion } from '../motion/useReducedMotion';
import { DURATION } from '../tokens/motion';

const DRAG_SLOP = 6;
const DISMISS_DISTANCE = 96;
const DISMISS_VELOCITY = 0.8;

export function useSheetMotion(
  visible: boolean,
  onDragDismiss: (() => void) | undefined,
  onExited: () => void,
) {
  const reducedMotion = useReducedMotion();
  const windowHeight = useWindowDimensions().height;
  const [height, setHeight] = useState(windowHeight);
  /** 0 is off screen, 1 is in place. */
  const [presence] = useState(() => new Animated.Value(0));
  const [drag] = useState(() => new Animated.Value(0));

  const handleExited = useEffectEvent(onExited);
  useEffect(() => {
    const duration = visible ? DURATION.sliderEntry : DURATION.sliderDismiss;
    const slide = animateTo(presence, visible ? 1 : 0, reducedMotion ? 0 : duration, 'spring');
    slide.start(({ finished }) => finished && !visible && handleExited());
    return () => slide.stop();
  }, [visible, reducedMotion, presence]);

  // The responder stores the state of a running gesture, so create it only once. It reports a release through state,
  // because its callbacks can't see newer props.
  const [release, setRelease] = useState<{ dismisses: boolean }>();
  const [responder] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: (_event, { dx, dy }) => dy > DRAG_SLOP && dy > Math.abs(dx),
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, { dy }) => drag.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_event, { dy, vy }) =>
        setRelease({ dismisses: dy > DISMISS_DISTANCE || (dy > DRAG_SLOP && vy > DISMISS_VELOCITY) }),
      onPanResponderTerminate: () => setRelease({ dismisses: false }),
    }),
  );

  const handleDismiss = useEffectEvent(() => onDragDismiss?.());
  useEffect(() => {
    if (!release) return;
    if (release.dismisses) handleDismiss();
    // Always move the sheet back up, since the parent component may refuse to close it. If the parent does close it,
    // the sheet slides out faster than it moves up.
    animateTo(drag, 0, DURATION.sliderDismiss, 'spring').start();
  }, [release, drag]);

  const translateY = useMemo(
    () => Animated.add(presence.interpolate({ inputRange: [0, 1], outputRange: [height, 0] }), drag),
    [presence, drag, height],
  );

  return {
    backdropStyle: { opacity: presence },
    sheetStyle: { transform: [{ translateY }] },
    onSheetLayout: (event: LayoutChangeEvent) => setHeight(event.nativeEvent.layout.height),
    dragHandlers: onDragDismiss ? responder.panHandlers : undefined,
  };
}
