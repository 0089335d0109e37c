import { useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { useTheme } from '../theme/theme';
import { OravineGlow } from '../tokens/brandPalette';

export const AMBIENT_GLOW_DIAMETER = 322;

const RADIUS = AMBIENT_GLOW_DIAMETER / 2;
const PEAK_OPACITY = 0.075;

/**
 * The opacity at each distance from the centre. This imitates a disc of radius 96 with a blur of 32.5, because a
 * gradient is much cheaper to draw than a blur filter.
 */
const FALLOFF = [
  [0, 1],
  [0.25, 0.92],
  [0.42, 0.74],
  [0.6, 0.43],
  [0.78, 0.14],
  [0.9, 0.04],
  [1, 0],
] as const;

export function V6AmbientGlow({ style, testID }: { style?: StyleProp<ViewStyle>; testID?: string }) {
  const id = useId();
  const color = useTheme().recolor(OravineGlow.mint);

  return (
    <View aria-hidden style={[styles.glow, style]} testID={testID}>
      <Svg width="100%" height="100%">
        <Defs>
          <RadialGradient id={id} cx={RADIUS} cy={RADIUS} r={RADIUS} gradientUnits="userSpaceOnUse">
            {FALLOFF.map(([offset, strength]) => (
              <Stop key={offset} offset={offset} stopColor={color} stopOpacity={strength * PEAK_OPACITY} />
            ))}
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  glow: {
    position: 'absolute',
    top: -42,
    right: -18,
    width: 234,
    height: AMBIENT_GLOW_DIAMETER,
    pointerEvents: 'none',
  },
});
