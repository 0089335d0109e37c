import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useFontScale } from '@design/text/useFontScale';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import type { CreatorStudioHostEvent } from '@/services/create/hostStudioEvent';

export function HostEventNumbers({ event }: { event: CreatorStudioHostEvent }) {
  const { counts, capacities } = event;

  return (
    <Card style={styles.numbers} testID="host-studio-numbers">
      {/* The guests' companions take up places too. */}
      <HostNumber name="going" count={counts.goingCount + counts.companionCount} places={capacities.listed} />
      <HostNumber name="interested" count={counts.interestedCount} />
      <HostNumber name="checkedIn" count={counts.checkInCount} />
      <HostNumber name="views" count={counts.viewCount ?? 0} />
      <HostNumber name="likes" count={counts.likeCount} />
      <HostNumber name="comments" count={counts.commentCount} />
    </Card>
  );
}

interface HostNumberProps {
  name: 'going' | 'interested' | 'checkedIn' | 'views' | 'likes' | 'comments';
  count: number;
  places?: number | null;
}

function HostNumber({ name, count, places = null }: HostNumberProps) {
  const { t } = useAppTranslation();
  const flexBasis = 88 * useFontScale();
  const label = t(`create.hostStudio.numbers.${name}`, { count });
  const value = places === null ? formatCount(count) : `${formatCount(count)} / ${formatCount(places)}`;
  return (
    <View accessible aria-label={`${value} ${label}`} style={[styles.number, { flexBasis }]}>
      <Text variant="sectionHeading">{value}</Text>
      <Text variant="metadata" color="v3TextSecondary">
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  numbers: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  number: { flexGrow: 1, gap: 2 },
});
