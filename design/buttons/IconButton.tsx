import { ActivityIndicator, StyleSheet } from 'react-native';

import { Icon, type IconName } from '../media/Icon';
import { useEditionColors, useEditionStyles } from '../theme/theme';
import { Colors, type ColorToken } from '../tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '../tokens/spacing';
import { Touchable, type TouchableProps } from './Touchable';

const ICON_COLORS = {
  surface: 'v3Text',
  plain: 'v3Text',
  accent: 'v3OnAccent',
  photo: 'v3PhotoText',
} as const;

interface IconButtonProps extends Omit<TouchableProps, 'children'> {
  icon: IconName;
  accessibilityLabel: string;
  variant?: keyof typeof ICON_COLORS;
  color?: ColorToken;
  /** The visible diameter. The touch target of a small button is larger than that. */
  size?: number;
}

export function IconButton({
  icon,
  variant = 'surface',
  color = ICON_COLORS[variant],
  size = MOBILE_MIN_TOUCH_TARGET,
  style,
  ...props
}: IconButtonProps) {
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();

  return (
    <Touchable
      hitSlop={Math.max(0, (MOBILE_MIN_TOUCH_TARGET - size) / 2)}
      pressedOpacity={0.7}
      {...props}
      style={[styles.button, styles[variant], { width: size, height: size }, style]}
    >
      {props.busy ? (
        <ActivityIndicator aria-hidden color={colors[color]} />
      ) : (
        <Icon name={icon} size={size < 44 ? 20 : 22} color={color} />
      )}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: Spacing.pillRadius },
  surface: { backgroundColor: Colors.v3Control, borderWidth: 1, borderColor: Colors.v3PanelBorder },
  plain: {},
  accent: { backgroundColor: Colors.v3Accent },
  photo: { backgroundColor: Colors.overlayMedium },
});
