import { StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { TypeScale } from '@design/tokens/typography';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface SubjectRowsSkeletonProps {
  count: number;
  hasReasons?: boolean;
  testID?: string;
}

/** As high as the texts of a `SubjectRow`, so that nothing below moves when the rows have loaded. */
const LINES = [
  { height: TypeScale.cardTitle.lineHeight, width: '70%' },
  { height: TypeScale.supporting.lineHeight, width: '45%' },
  { height: TypeScale.metadata.lineHeight, width: '55%' },
] as const;

export function SubjectRowsSkeleton({
  count,
  hasReasons = false,
  testID = 'subject-skeleton',
}: SubjectRowsSkeletonProps) {
  const { t } = useAppTranslation();
  const lines = LINES.slice(0, hasReasons ? 3 : 2);

  return (
    <View accessible role="progressbar" accessibilityLabel={t('common.loading')}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={styles.row} testID={`${testID}-${index}`}>
          <SkeletonBlock width={48} height={48} borderRadius={24} />
          <View style={styles.lines}>
            {lines.map(({ height, width }) => (
              <View key={width} style={[styles.line, { height }]}>
                <SkeletonBlock width={width} height={13} />
              </View>
            ))}
          </View>
          <SkeletonBlock width={76} height={34} borderRadius={17} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  lines: { flex: 1, gap: 1 },
  line: { justifyContent: 'center' },
});
