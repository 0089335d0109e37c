import Ionicons from '@expo/vector-icons/Ionicons';
import type { StyleProp, TextStyle } from 'react-native';

import { isKeyOf } from '@/core/values/read';

import { useTheme } from '../theme/theme';
import type { ColorToken } from '../tokens/colors';

export type IconName = keyof typeof Ionicons.glyphMap;

/** Call this at start-up. Otherwise, the first icons are drawn blank and then drawn again. */
export function preloadIconFont(): void {
  Ionicons.loadFont().catch(() => undefined);
}

interface IconProps {
  name: IconName;
  size?: number;
  color?: ColorToken | (string & {});
  /** Without this label, screen readers skip the icon. */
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
