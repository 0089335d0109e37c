import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';

/** A red that is dark enough for white text. */
export const LIVE_FILL = '#D91F43';

const TONES = {
  accent: { ink: 'v3Accent', fill: Colors.primaryAccentTint06 },
  solid: { ink: 'v3OnAccent', fill: Colors.v3Accent },
  neutral: { ink: 'v3TextSecondary', fill: Colors.mutedTint },
  create: { ink: 'createPurpleLight', fill: Colors.createPurpleTint18 },
  success: { ink: 'neonGreen', fill: Colors.successTint },
  warning: { ink: 'createWarning', fill: Colors.warningTint },
  danger: { ink: 'createError', fill: Colors.errorTint },
  live: { ink: 'v3PhotoText', fill: LIVE_FILL },
  photo: { ink: 'v3PhotoText', fill: Colors.v3PhotoScrim },
} as const;

export type BadgeTone = keyof typeof TONES;

interface BadgeProps {
  label: string;
  tone?: BadgeTone;
  icon?: IconName;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function Badge({ label, tone = 'accent', icon, style, testID }: BadgeProps) {
  const { recolor } = useTheme();
  const { ink, fill } = TONES[tone];

  return (
    <View style={[styles.badge, { backgroundColor: recolor(fill) }, style]} testID={testID}>
      {icon && <Icon name={icon} size={12} color={ink} />}
      <Text variant="metadata" color={ink} style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    maxWidth: '100%',
    paddingVertical: 3,
    paddingHorizontal: 9,
    borderRadius: Spacing.pillRadius,
  },
  label: { flexShrink: 1, fontWeight: '700' },
});
