import { createContext, use, useEffect, useEffectEvent, useMemo, useState } from 'react';
import {
  Animated,
  PanResponder,
  type PanResponderCallbacks,
  type PanResponderGestureState,
  ScrollView,
  StyleSheet,
  View,
  type ViewProps,
} from 'react-native';

import { animateTo } from '../motion/animateTo';
import {
  DRAG_SLOP,
  type DraggableSheetProps,
  type SheetMotion,
  type SheetScrollAreaProps,
} from './draggableSheetTypes';
import { useSheetRelease } from './useSheetRelease';

// Browsers have no UI thread for gestures, so the gesture libraries of the phone app aren't loaded here.

const FollowContext = createContext<PanResponderCallbacks>({});

const isVertical = ({ dx, dy }: PanResponderGestureState) =>
  Math.abs(dx) < DRAG_SLOP.sideways && (dy < DRAG_SLOP.up || dy > DRAG_SLOP.down);

function settle(value: Animated.Value, toValue: number, motion: SheetMotion) {
  if ('duration' in motion) return animateTo(value, toValue, motion.duration);
  const spring = { ...motion, toValue, overshootClamping: true, isInteraction: false };
  return Animated.spring(value, { ...spring, useNativeDriver: false });
}

export const GestureRoot = View;

export function DraggableSheet({
  restsAt = 0,
  entersFrom = restsAt,
  lowest = Number.MAX_SAFE_INTEGER,
  motion,
  onRelease,
  onRest,
  style,
  ...view
}: DraggableSheetProps) {
  const [position] = useState(() => new Animated.Value(entersFrom));
  const [dragged] = useState(() => new Animated.Value(0));
  const { lastPan, release, settling } = useSheetRelease({ motion, onRelease });

  const reportRest = useEffectEvent(() => onRest?.());
  useEffect(() => {
    const move = Animated.parallel([settle(position, restsAt, settling), settle(dragged, 0, settling)]);
    move.start(({ finished }) => finished && reportRest());
    return () => move.stop();
  }, [position, dragged, restsAt, settling, lastPan]);

  const follow = useMemo(
    (): PanResponderCallbacks => ({
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, { dy }) => dragged.setValue(dy),
      onPanResponderRelease: (_event, { dy, vy }) => release({ translation: dy, velocity: vy * 1000 }),
      onPanResponderTerminate: () => release({ translation: 0, velocity: 0 }),
    }),
    [dragged, release],
  );
  const translateY = useMemo(() => {
    const range = [0, lowest];
    return Animated.add(position, dragged).interpolate({
      inputRange: range,
      outputRange: range,
      extrapolate: 'clamp',
    });
  }, [position, dragged, lowest]);

  return (
    <FollowContext value={follow}>
      <Animated.View {...view} style={[style, { transform: [{ translateY }] }]} />
    </FollowContext>
  );
}

export function SheetDragArea({ style, ...view }: ViewProps) {
  const follow = use(FollowContext);
  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        ...follow,
        onStartShouldSetPanResponder: () => true,
        onMoveShouldSetPanResponderCapture: (_event, gesture) => isVertical(gesture),
      }),
    [follow],
  );
  return <View {...view} {...panHandlers} style={[styles.dragArea, style]} />;
}

export function SheetScrollArea(props: SheetScrollAreaProps) {
  const follow = use(FollowContext);
  const [isAtTop, setAtTop] = useState(true);
  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        ...follow,
        onMoveShouldSetPanResponderCapture: (_event, gesture) =>
          isAtTop && gesture.dy > 0 && isVertical(gesture),
      }),
    [follow, isAtTop],
  );

  return (
    <View {...panHandlers} style={styles.scrollArea}>
      <ScrollView
        {...props}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y <= 0)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  dragArea: { userSelect: 'none' },
  scrollArea: { flexGrow: 1, flexShrink: 1 },
});
