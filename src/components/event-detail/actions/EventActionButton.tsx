import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';

interface EventActionButtonProps extends Omit<TouchableProps, 'children'> {
  label: string;
  icon: IconName;
  variant?: 'primary' | 'secondary';
}

export function EventActionButton({ label, icon, variant = 'secondary', ...props }: EventActionButtonProps) {
  const styles = useEditionStyles(sheet);
  const color = variant === 'primary' ? 'v3OnAccent' : 'v3Text';
  return (
    <Touchable accessibilityLabel={label} {...props} style={[styles.pill, styles[variant], props.style]}>
      <Icon name={icon} size={18} color={color} />
      <Text variant="button" color={color} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

export function EventActionGrid({ children }: { children: ReactNode }) {
  return <View style={sheet.grid}>{children}</View>;
}

const sheet = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  pill: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 120,
    maxWidth: '100%',
    minHeight: 52,
    paddingHorizontal: 16,
    borderRadius: Spacing.pillRadius,
    borderWidth: 1,
  },
  primary: { backgroundColor: Colors.v3Accent, borderColor: Colors.v3Accent },
  secondary: { backgroundColor: Colors.v3Control, borderColor: Colors.v3PanelBorder },
  label: { flexShrink: 1, textAlign: 'center' },
});
