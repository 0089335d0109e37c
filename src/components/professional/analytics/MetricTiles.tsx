import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getNumberFormat } from '@/core/time/formatters';

/** The count that selects the label's plural form if the number is unknown. */
const UNKNOWN = 2;

export function MetricTiles({ children }: { children: ReactNode }) {
  return <View style={styles.tiles}>{children}</View>;
}

interface MetricTileProps {
  label: TranslationKey;
  value: number | null | undefined;
  testID?: string;
}

export function MetricTile({ label, value, testID }: MetricTileProps) {
  const { t, language } = useAppTranslation();
  return (
    <Card style={styles.tile} testID={testID}>
      <Text variant="screenTitle" numberOfLines={1}>
        {value === null || value === undefined ? '—' : getNumberFormat(language).format(value)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t(label, { count: value ?? UNKNOWN })}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: { flexGrow: 1, flexBasis: '45%', minWidth: 120, gap: 2 },
});
