import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { createTheme, useTheme } from '@design/theme/theme';
import { OravineGlow } from '@design/tokens/brandPalette';
import { Colors } from '@design/tokens/colors';

const OV_MOOD_CARD_FILLS = {
  purple: Colors.v3MoodPurple,
  green: Colors.v3MoodGreen,
  mint: OravineGlow.greenDark,
};

interface OvMoodCardProps {
  eyebrow: string;
  label: string;
  tone: keyof typeof OV_MOOD_CARD_FILLS;
  icon?: IconName;
  selected?: boolean;
  onPress: () => void;
  maxFontSizeMultiplier?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function OvMoodCard({
  eyebrow,
  label,
  tone,
  icon,
  selected = false,
  maxFontSizeMultiplier,
  style,
  ...props
}: OvMoodCardProps) {
  const { colors, edition } = useTheme();
  // The tiles are dark in both colour schemes, because their text is white.
  const fill = createTheme(edition, 'dark').recolor(OV_MOOD_CARD_FILLS[tone]);
  const look = { backgroundColor: fill, borderColor: selected ? colors.v3Accent : 'transparent' };

  return (
    <Touchable
      {...props}
      accessibilityLabel={label}
      selected={selected}
      pressedOpacity={0.9}
      style={[styles.tile, look, style]}
    >
      {icon && <Icon name={icon} size={64} color="v3MoodText" style={styles.icon} />}
      <Text color="v3MoodEyebrow" maxFontSizeMultiplier={maxFontSizeMultiplier} style={styles.eyebrow}>
        {eyebrow}
      </Text>
      <Text
        color="v3MoodText"
        numberOfLines={2}
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        style={styles.label}
      >
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tile: {
    minHeight: 89,
    justifyContent: 'space-between',
    gap: 8,
    padding: 12,
    borderRadius: 16,
    borderWidth: 2,
    overflow: 'hidden',
  },
  icon: { position: 'absolute', top: -4, right: -4, opacity: 0.22, transform: [{ rotate: '12deg' }] },
  eyebrow: {
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
    letterSpacing: 0.6,
    textTransform: 'uppercase',
  },
  label: { fontSize: 18, lineHeight: 23, fontWeight: '800', textTransform: 'uppercase' },
});
