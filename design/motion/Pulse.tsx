import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

import { EASING } from '../tokens/motion';
import { USE_NATIVE_DRIVER } from './animateTo';

export interface PulseProps {
  from: number;
  to: number;
  halfPeriodMs: number;
  curve?: readonly [number, number, number, number];
  isRunning?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  'aria-hidden'?: boolean;
  children?: ReactNode;
}

export function Pulse({
  from,
  to,
  halfPeriodMs,
  curve = EASING.smooth,
  isRunning = true,
  style,
  ...view
}: PulseProps) {
  const [opacity] = useState(() => new Animated.Value(from));
  const [x1, y1, x2, y2] = curve;

  useEffect(() => {
    if (!isRunning) return undefined;
    const timing = {
      duration: halfPeriodMs,
      easing: Easing.bezier(x1, y1, x2, y2),
      useNativeDriver: USE_NATIVE_DRIVER,
      isInteraction: false,
    };
    const loop = Animated.loop(
      Animated.sequence([to, from].map((toValue) => Animated.timing(opacity, { ...timing, toValue }))),
    );
    loop.start();
    return () => {
      loop.stop();
      opacity.setValue(from);
    };
  }, [opacity, isRunning, from, to, halfPeriodMs, x1, y1, x2, y2]);

  return <Animated.View {...view} style={[style, { opacity }]} />;
}
