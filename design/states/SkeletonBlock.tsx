import { useEffect, useState } from 'react';
import {
  Animated,
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { animateTo } from '../motion/animateTo';
import { useReducedMotion } from '../motion/useReducedMotion';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';

const PULSE = { from: 0.68, to: 0.82, halfPeriodMs: 1200 };

interface SkeletonBlockProps {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SkeletonBlock({
  width = '100%',
  height = 16,
  borderRadius = 8,
  style,
  testID,
}: SkeletonBlockProps) {
  const styles = useEditionStyles(sheet);
  const reducedMotion = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(PULSE.from));

  useEffect(() => {
    if (reducedMotion) return;
    const steps = [PULSE.to, PULSE.from].map((level) => animateTo(opacity, level, PULSE.halfPeriodMs));
    const pulse = Animated.loop(Animated.sequence(steps));
    pulse.start();
    return () => pulse.stop();
  }, [opacity, reducedMotion]);

  return (
    <Animated.View style={[{ width, height, opacity }, style]} testID={testID}>
      <View style={[styles.shape, { borderRadius }]} />
    </Animated.View>
  );
}

const sheet = StyleSheet.create({
  shape: { flex: 1, borderWidth: 1, borderColor: Colors.cardBorder, backgroundColor: Colors.bgSurfaceRaised },
});
