import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { useEditionColors, useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { withAlpha } from '../tokens/colorValue';
import { Touchable, type TouchableProps } from './Touchable';

const LABEL_COLORS = {
  accent: 'v3OnAccent',
  create: 'v3OnCreate',
  secondary: 'v3Text',
  danger: 'createError',
} as const;

interface OvActionButtonProps extends Omit<TouchableProps, 'children'> {
  label: string;
  tone?: keyof typeof LABEL_COLORS;
  icon?: IconName;
  leadingIcon?: ReactNode;
  trailingGlyph?: string;
}

export function OvActionButton({
  label,
  tone = 'accent',
  icon,
  leadingIcon,
  trailingGlyph,
  accessibilityLabel = label,
  style,
  ...props
}: OvActionButtonProps) {
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const color = LABEL_COLORS[tone];
  const glyph = props.busy ? (
    <ActivityIndicator aria-hidden color={colors[color]} />
  ) : (
    icon && <Icon name={icon} color={color} />
  );
  const leading = leadingIcon ?? glyph;

  return (
    <Touchable
      {...props}
      accessibilityLabel={accessibilityLabel}
      style={[styles.button, styles[tone], style]}
    >
      {leading ? <View aria-hidden>{leading}</View> : null}
      <Text variant="action" color={color} numberOfLines={2} style={styles.label}>
        {label}
      </Text>
      {trailingGlyph ? (
        <Text aria-hidden variant="action" color={color} style={styles.trailingGlyph}>
          {trailingGlyph}
        </Text>
      ) : null}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 49,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 16,
  },
  accent: { backgroundColor: Colors.v3Accent },
  create: { backgroundColor: Colors.v3Create },
  secondary: { backgroundColor: Colors.v3Control, borderWidth: 1, borderColor: Colors.v3PanelBorder },
  danger: { backgroundColor: Colors.errorTint, borderWidth: 1, borderColor: withAlpha(Colors.neonRed, 0.32) },
  label: { flexShrink: 1, textAlign: 'center' },
  trailingGlyph: { flexShrink: 0 },
});
