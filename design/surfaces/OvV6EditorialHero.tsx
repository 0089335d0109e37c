import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

import { SceneImage, type SceneImageProps } from '../media/SceneImage';
import { Text } from '../text/Text';
import { SchemeLinearGradient } from '../theme/SchemeLinearGradient';
import { useEditionStyles } from '../theme/theme';
import { OravineGlow } from '../tokens/brandPalette';
import { Spacing } from '../tokens/spacing';

const SCRIM_COLORS = ['rgba(1, 6, 5, 0.38)', 'rgba(1, 6, 5, 0.68)', '#010605'];
const SCRIM_STOPS = [0, 0.42, 1] as const;

interface OvV6EditorialHeroProps {
  title: string;
  subtitle?: string;
  /** Pass an empty text to show no eyebrow. */
  eyebrow?: string;
  source?: SceneImageProps['source'];
  minHeight?: number;
  contentPlacement?: 'top' | 'bottom';
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  photoTestID?: string;
  headingTestID?: string;
}

export function OvV6EditorialHero({
  title,
  subtitle,
  eyebrow = APP_DISPLAY_NAME.toUpperCase(),
  source,
  minHeight = 220,
  contentPlacement = 'bottom',
  compact = false,
  style,
  testID,
  photoTestID,
  headingTestID,
}: OvV6EditorialHeroProps) {
  const styles = useEditionStyles(sheet);

  return (
    <View style={[styles.hero, styles[contentPlacement], { minHeight }, style]} testID={testID}>
      {source ? (
        <SceneImage
          source={source}
          variant="hero"
          accessibilityIgnoresInvertColors
          style={StyleSheet.absoluteFill}
          testID={photoTestID}
        />
      ) : null}
      <SchemeLinearGradient
        colors={SCRIM_COLORS}
        locations={SCRIM_STOPS}
        style={[StyleSheet.absoluteFill, styles.scrim]}
      />
      <View
        style={[
          styles.content,
          contentPlacement === 'top' && styles.topContent,
          compact && styles.compactContent,
        ]}
      >
        {eyebrow ? (
          <Text variant="eyebrow" color="v3PhotoAccent">
            {eyebrow}
          </Text>
        ) : null}
        <Text
          role="heading"
          variant={compact ? 'photoTitle' : 'display'}
          color="v3PhotoText"
          maxFontSizeMultiplier={1.3}
          testID={headingTestID}
        >
          {title}
        </Text>
        {subtitle ? (
          <Text variant="supporting" color="v3PhotoText" maxFontSizeMultiplier={1.5} style={styles.subtitle}>
            {subtitle}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const sheet = StyleSheet.create({
  hero: { overflow: 'hidden', borderRadius: Spacing.heroRadius, backgroundColor: OravineGlow.bgSoft },
  top: { justifyContent: 'flex-start' },
  bottom: { justifyContent: 'flex-end' },
  scrim: { pointerEvents: 'none' },
  content: { gap: 7, paddingHorizontal: 20, paddingTop: 30, paddingBottom: 22 },
  topContent: { paddingTop: 20 },
  compactContent: { gap: 3, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 12 },
  subtitle: { fontSize: 14, lineHeight: 20 },
});
