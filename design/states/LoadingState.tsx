import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { Text } from '../text/Text';
import { useEditionColors } from '../theme/theme';
import { Spacing } from '../tokens/spacing';
import { SkeletonBlock } from './SkeletonBlock';

const SKELETONS = {
  skeleton: { heights: [54, 120, 240], borderRadius: 12 },
  'skeleton-feed': { heights: [280, 140, 140, 140], borderRadius: 16 },
  'skeleton-profile': { heights: [180, 140, 200], borderRadius: 16 },
  'skeleton-rows': { heights: [56, 56, 56], borderRadius: 14 },
};

interface LoadingStateProps {
  variant?: keyof typeof SKELETONS | 'spinner';
  /** Visible in the spinner and the feed skeleton. Screen readers announce it in every variant. */
  label?: string;
  hint?: string;
  /** For a parent that already has the screen's side margins. */
  bleeds?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function LoadingState({
  variant = 'skeleton',
  label,
  hint,
  bleeds = false,
  style,
  testID,
}: LoadingStateProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const frame = {
    role: 'progressbar',
    accessible: true,
    accessibilityLabel: label ?? t('common.loading'),
    testID,
  } as const;

  if (variant === 'spinner') {
    return (
      <View {...frame} style={[styles.spinner, style]}>
        <ActivityIndicator aria-hidden color={colors.neonLime} />
        {label ? (
          <Text variant="supporting" color="textSecondary" style={styles.caption}>
            {label}
          </Text>
        ) : null}
        {hint ? (
          <Text variant="metadata" color="textMuted" style={styles.caption}>
            {hint}
          </Text>
        ) : null}
      </View>
    );
  }

  const { heights, borderRadius } = SKELETONS[variant];
  const isFeed = variant === 'skeleton-feed';
  return (
    <View
      {...frame}
      style={[
        styles.column,
        variant === 'skeleton-profile' && styles.profile,
        bleeds && styles.bleeds,
        variant === 'skeleton-rows' && styles.rows,
        style,
      ]}
    >
      {heights.map((height, index) => (
        <SkeletonBlock
          key={index}
          height={height}
          borderRadius={borderRadius}
          style={isFeed && index === 0 && styles.leadCard}
        />
      ))}
      {isFeed && label ? (
        <Text variant="metadata" color="textMuted" style={styles.caption}>
          {label}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  spinner: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  column: { alignSelf: 'stretch', gap: 10, paddingTop: 10, paddingHorizontal: Spacing.screenPadding },
  profile: { gap: 12, paddingTop: 16 },
  bleeds: { marginHorizontal: -Spacing.screenPadding },
  rows: { gap: 8, paddingTop: 0, paddingHorizontal: 0 },
  leadCard: { marginBottom: 4 },
  caption: { textAlign: 'center' },
});
