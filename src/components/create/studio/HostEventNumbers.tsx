import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import type { CreatorStudioHostEvent } from '@/services/create/hostStudioEvent';

export function HostEventNumbers({ event }: { event: CreatorStudioHostEvent }) {
  const { t } = useAppTranslation();
  const { counts, capacities } = event;
  // Companions take places too.
  const going = formatCount(counts.goingCount + counts.companionCount);
  const numbers = [
    {
      label: t('eventDetail.metrics.going'),
      value: capacities.listed === null ? going : `${going} / ${formatCount(capacities.listed)}`,
    },
    { label: t('eventDetail.metrics.interested'), value: formatCount(counts.interestedCount) },
    { label: t('create.hostStudio.checkedIn'), value: formatCount(counts.checkInCount) },
    { label: t('eventDetail.metrics.views'), value: formatCount(counts.viewCount ?? 0) },
    { label: t('eventDetail.metrics.likes'), value: formatCount(counts.likeCount) },
    { label: t('eventDetail.metrics.comments'), value: formatCount(counts.commentCount) },
  ];

  return (
    <Card style={styles.numbers} testID="host-studio-numbers">
      {numbers.map(({ label, value }) => (
        <View
          key={label}
          accessible
          aria-label={t('common.labelled', { label, value })}
          style={styles.number}
        >
          <Text variant="sectionHeading">{value}</Text>
          <Text variant="metadata" color="v3TextSecondary">
            {label}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  numbers: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  number: { flexBasis: 88, flexGrow: 1, gap: 2 },
});
