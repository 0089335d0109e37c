import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

const CARDS = 6;

export function NotificationLoadingState() {
  const { t } = useAppTranslation();
  return (
    <View
      accessible
      role="progressbar"
      accessibilityLabel={t('common.loading')}
      style={styles.column}
      testID="notification-loading-state"
    >
      {Array.from({ length: CARDS }, (_, index) => (
        <SkeletonBlock key={index} height={92} borderRadius={18} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, paddingTop: 16, paddingHorizontal: Spacing.screenPadding },
});
