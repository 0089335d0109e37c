import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Pulse } from '../motion/Pulse';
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

  return (
    <Pulse {...PULSE} isRunning={!reducedMotion} style={[{ width, height }, style]} testID={testID}>
      <View style={[styles.shape, { borderRadius }]} />
    </Pulse>
  );
}

const sheet = StyleSheet.create({
  shape: { flex: 1, borderWidth: 1, borderColor: Colors.cardBorder, backgroundColor: Colors.bgSurfaceRaised },
});
