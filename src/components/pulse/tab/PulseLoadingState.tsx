import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function PulseLoadingState() {
  const { t } = useAppTranslation();
  return (
    <View
      role="progressbar"
      accessibilityLabel={t('common.loading')}
      style={styles.blocks}
      testID="pulse-loading"
    >
      <SkeletonBlock style={styles.pill} />
      <SkeletonBlock style={styles.block} />
      <SkeletonBlock style={[styles.block, styles.tall]} />
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { gap: 12, marginTop: 8 },
  pill: { width: 140, height: 24, borderRadius: 12 },
  block: { height: 120, borderRadius: 18 },
  tall: { height: 260 },
});
