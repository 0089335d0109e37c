import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function SubjectRowsSkeleton({
  count,
  testID = 'subject-skeleton',
}: {
  count: number;
  testID?: string;
}) {
  const { t } = useAppTranslation();
  return (
    <View accessible role="progressbar" accessibilityLabel={t('common.loading')}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={styles.row} testID={`${testID}-${index}`}>
          <SkeletonBlock width={48} height={48} borderRadius={24} />
          <View style={styles.lines}>
            <SkeletonBlock width="70%" height={14} />
            <SkeletonBlock width="45%" height={12} />
          </View>
          <SkeletonBlock width={76} height={34} borderRadius={17} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  lines: { flex: 1, gap: 8 },
});
