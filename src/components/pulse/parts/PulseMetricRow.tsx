/*
 * Shows a Pulse card's counts as short texts, and nothing at all if none is above zero.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatThousands } from '@/core/format/counts';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

/**
 * The order here is the order on screen. The literal names also define the props, so a new metric
 * must be a PulseCard field.
 */
const METRICS = [
  ['hereNowCount', 'pulse.liveAround.hereNow'],
  ['goingCount', 'pulse.liveAround.going'],
  ['viewCount', 'pulse.metrics.views'],
] as const;

export function PulseMetricRow(counts: Pick<PulseCard, (typeof METRICS)[number][0]>) {
  const { t } = useAppTranslation();
  // With 0 here now, 12 going and 1500 views, two texts are shown.
  const shown = METRICS.filter(([name]) => counts[name] > 0);
  if (shown.length === 0) return null;

  return (
    <View style={styles.row}>
      {shown.map(([name, key]) => (
        <Text key={name} variant="metadata" color="v3TextSecondary">
          {t(key, { count: counts[name], formattedCount: formatThousands(counts[name]) })}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 2 },
});
