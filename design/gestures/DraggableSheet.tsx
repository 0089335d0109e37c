import { createContext, use, useEffect, useEffectEvent, useMemo } from 'react';
import { View, type ViewProps } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import {
  DRAG_SLOP,
  type DraggableSheetProps,
  type SheetPan,
  type SheetScrollAreaProps,
} from './draggableSheetTypes';
import { useSheetRelease } from './useSheetRelease';

type Drag = { offset: SharedValue<number>; lowest: number; release: (pan: SheetPan) => void };

const DragContext = createContext<Drag | null>(null);

/** Wrap this around the part of a screen that contains draggable sheets. */
export function GestureRoot(props: ViewProps) {
  return <GestureHandlerRootView {...props} />;
}

/**
 * A sheet that follows the finger on the UI thread, even while the app is busy. The app is notified only when a drag
 * ends and when the sheet has come to rest.
 */
export function DraggableSheet({
  restsAt = 0,
  entersFrom = restsAt,
  lowest = Infinity,
  motion,
  onRelease,
  onRest,
  style,
  ...view
}: DraggableSheetProps) {
  const offset = useSharedValue(entersFrom);
  const { lastPan, release, settling } = useSheetRelease({ motion, onRelease });

  const reportRest = useEffectEvent(() => onRest?.());
  useEffect(() => {
    let isCurrent = true;
    const arrive = () => isCurrent && reportRest();
    const onEnd = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(arrive);
    };
    offset.set(
      'duration' in settling
        ? withTiming(restsAt, settling, onEnd)
        : withSpring(restsAt, { ...settling, mass: 1, overshootClamping: true }, onEnd),
    );
    return () => {
      isCurrent = false;
    };
  }, [offset, restsAt, settling, lastPan]);

  const drag = useMemo(() => ({ offset, lowest, release }), [offset, lowest, release]);
  const shift = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));

  return (
    <DragContext value={drag}>
      <Animated.View {...view} style={[style, shift]} />
    </DragContext>
  );
}

/**
 * While `scrollY` is above zero, the drag scrolls the content. Once the content is at its top, the drag moves the
 * sheet.
 */
function useSheetPan(scrollY?: SharedValue<number>) {
  const drag = use(DragContext);
  if (!drag) throw new Error('A drag area belongs inside a DraggableSheet.');
  const grabbedAt = useSharedValue(0);
  const scrolledBy = useSharedValue(0);

  return useMemo(() => {
    const { offset, lowest, release } = drag;
    const isScrolling = () => {
      'worklet';
      return scrollY !== undefined && scrollY.get() > 0;
    };

    return Gesture.Pan()
      .withTestId(scrollY ? 'sheet-scroll-pan' : 'sheet-pan')
      .activeOffsetY([DRAG_SLOP.up, DRAG_SLOP.down])
      .failOffsetX([-DRAG_SLOP.sideways, DRAG_SLOP.sideways])
      .onStart(() => {
        cancelAnimation(offset);
        grabbedAt.set(offset.get());
        scrolledBy.set(0);
      })
      .onUpdate(({ translationY }) => {
        if (isScrolling()) scrolledBy.set(translationY);
        else offset.set(Math.min(lowest, Math.max(0, grabbedAt.get() + translationY - scrolledBy.get())));
      })
      .onEnd(({ translationY, velocityY }, isCompleted) => {
        const counts = isCompleted && !isScrolling();
        scheduleOnRN(release, {
          translation: counts ? translationY - scrolledBy.get() : 0,
          velocity: counts ? velocityY : 0,
        });
      });
  }, [drag, scrollY, grabbedAt, scrolledBy]);
}

export function SheetDragArea(props: ViewProps) {
  return (
    <GestureDetector gesture={useSheetPan()}>
      <View {...props} collapsable={false} />
    </GestureDetector>
  );
}

export function SheetScrollArea(props: SheetScrollAreaProps) {
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  const pan = useSheetPan(scrollY);
  const gesture = useMemo(() => Gesture.Simultaneous(pan, Gesture.Native()), [pan]);

  return (
    <GestureDetector gesture={gesture}>
      <Animated.ScrollView {...props} bounces={false} overScrollMode="never" onScroll={onScroll} />
    </GestureDetector>
  );
}
