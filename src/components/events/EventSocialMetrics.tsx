import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventSocialCounts } from '@/domain/events/social/eventSocialCounts';

interface EventSocialMetricsProps {
  counts: EventSocialCounts;
  onGoingPress?: () => void;
  onCommentsPress?: () => void;
  updating?: boolean;
  testID?: string;
}

export function EventSocialMetrics({
  counts,
  onGoingPress,
  onCommentsPress,
  updating = false,
  testID = 'event-metrics',
}: EventSocialMetricsProps) {
  const { t } = useAppTranslation();
  const { goingCount, companionCount, interestedCount, likeCount, commentCount, repostCount, viewCount } =
    counts;

  return (
    <View aria-busy={updating} style={[styles.row, updating && styles.dimmed]} testID={testID}>
      <Metric
        name="going"
        count={goingCount + companionCount}
        hint={t('a11y.viewAttendees')}
        onPress={onGoingPress}
      />
      <Metric name="interested" count={interestedCount} />
      {likeCount > 0 && <Metric name="likes" count={likeCount} />}
      {commentCount > 0 && (
        <Metric
          name="comments"
          count={commentCount}
          hint={t('a11y.viewComments')}
          onPress={onCommentsPress}
        />
      )}
      {repostCount > 0 && <Metric name="reposts" count={repostCount} />}
      {viewCount !== null && <Metric name="views" count={viewCount} />}
      {updating && (
        <LiveText variant="supporting" color="v3TextMuted" style={styles.note} testID={`${testID}-updating`}>
          {t('eventDetail.metrics.updating')}
        </LiveText>
      )}
    </View>
  );
}

interface MetricProps {
  name: 'going' | 'interested' | 'likes' | 'comments' | 'reposts' | 'views';
  count: number;
  hint?: string;
  onPress?: () => void;
}

function Metric({ name, count, hint, onPress }: MetricProps) {
  const { t } = useAppTranslation();
  const label = t(`eventDetail.metrics.${name}`);
  const text = (
    <Text variant="supporting" color={onPress ? 'v3Accent' : 'v3TextSecondary'}>
      {label}{' '}
      <Text variant="label" color={onPress ? 'v3Accent' : 'v3Text'}>
        {count}
      </Text>
    </Text>
  );
  if (!onPress) return text;
  return (
    <Touchable accessibilityLabel={`${label} ${count}. ${hint}`} onPress={onPress} hitSlop={LINK_SLOP}>
      {text}
    </Touchable>
  );
}

const LINK_SLOP = { top: 14, bottom: 14, left: 4, right: 8 };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, rowGap: 6 },
  dimmed: { opacity: 0.55 },
  note: { fontStyle: 'italic' },
});
