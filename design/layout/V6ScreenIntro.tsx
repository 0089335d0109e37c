import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { V6AmbientGlow } from '../surfaces/V6AmbientGlow';
import { V6Eyebrow } from '../text/Eyebrow';
import { Text } from '../text/Text';

interface V6ScreenIntroProps {
  eyebrow: string;
  title: string;
  subtitle?: string;
  compact?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function V6ScreenIntro({
  eyebrow,
  title,
  subtitle,
  compact,
  children,
  style,
  testID,
}: V6ScreenIntroProps) {
  return (
    <View style={[styles.intro, compact && styles.compactIntro, style]} testID={testID}>
      <V6AmbientGlow />
      <V6Eyebrow>{eyebrow}</V6Eyebrow>
      <Text
        role="heading"
        variant="display"
        maxFontSizeMultiplier={1.3}
        style={compact ? styles.compactHeading : styles.heading}
        testID={testID && `${testID}-heading`}
      >
        {title}
      </Text>
      {subtitle ? (
        <Text
          variant="supporting"
          color="v3TextSecondary"
          maxFontSizeMultiplier={1.5}
          style={styles.subtitle}
        >
          {subtitle}
        </Text>
      ) : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  intro: { paddingHorizontal: 24, gap: 9 },
  compactIntro: { gap: 6 },
  heading: { fontSize: 31, lineHeight: 38 },
  compactHeading: { fontSize: 24, lineHeight: 30 },
  subtitle: { fontSize: 14 },
});
