import Ionicons from '@expo/vector-icons/Ionicons';
import type { StyleProp, TextStyle } from 'react-native';

import { isKeyOf } from '@/core/values/read';

import { useTheme } from '../theme/theme';
import type { ColorToken } from '../tokens/colors';

export type IconName = keyof typeof Ionicons.glyphMap;

/** Spares the first icons from being drawn blank, and then again. Each icon also asks for the font by itself. */
export function preloadIconFont(): void {
  Ionicons.loadFont().catch(() => undefined);
}

interface IconProps {
  name: IconName;
  size?: number;
  /** A token's name, or any colour. */
  color?: ColorToken | (string & {});
  /** Without it the icon is decoration, and screen readers skip it. */
  accessibilityLabel?: string;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

export function Icon({ size = 20, color = 'v3Text', ...props }: IconProps) {
  const { colors, recolor } = useTheme();
  return (
    <Ionicons
      {...props}
      size={size}
      color={isKeyOf(colors, color) ? colors[color] : recolor(color)}
      role={props.accessibilityLabel ? 'img' : undefined}
      aria-hidden={!props.accessibilityLabel}
    />
  );
}
