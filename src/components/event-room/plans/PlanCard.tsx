import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { findForeignPlace } from '@design/forms/dateTimeChoice';
import { Avatar } from '@design/media/Avatar';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MeetupChatActions } from '@/components/messages/crews/MeetupChatActions';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import { type EventRoomPlan, localizePlanTitle, PLAN_TYPE_LABEL_KEYS } from '@/domain/event-room/roomPlan';
import { joinLine } from '@/domain/events/labels/displayText';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';

import { FactLine } from '../FactLine';

interface PlanCardProps {
  plan: EventRoomPlan;
  timeZone?: string;
  viewerId: string | null;
  onRemove?: () => void;
}

export function PlanCard({ plan, timeZone, viewerId, onRemove }: PlanCardProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { title, body, meetingLabel, meetingAt, maxGroupSize, visibility } = plan;
  const author = resolveCommentAuthorDisplayName(
    plan.authorDisplayName,
    plan.authorUsername,
    t('events.eventRoomPlanSomeone'),
  );
  const place = findForeignPlace({ mode: 'datetime', timeZone });
  const when = joinLine(
    formatEventTime(meetingAt, { timeZone }),
    place && t('forms.dateTime.zone', { place }),
  );
  const kind = t(PLAN_TYPE_LABEL_KEYS[plan.planType]);

  return (
    <Card style={styles.card} testID="event-room-plan">
      <View style={styles.header}>
        <Avatar uri={plan.authorAvatarUrl} name={author} size={28} />
        <Text variant="label" color="v3TextSecondary" numberOfLines={2} style={styles.byline}>
          <Text color="v3Accent">{kind}</Text>
          {` · ${author}`}
        </Text>
        {onRemove && (
          <IconButton
            icon="trash-outline"
            variant="plain"
            size={32}
            accessibilityLabel={t('events.eventRoomPlanRemove')}
            onPress={onRemove}
          />
        )}
      </View>
      <Text variant="action">{localizePlanTitle(title, t)}</Text>
      {body && (
        <Text variant="body" color="v3TextSecondary" numberOfLines={3}>
          {body}
        </Text>
      )}
      <FactLine
        icon="location-outline"
        text={meetingLabel && t('events.eventRoomPlanMeetingLabel', { label: meetingLabel })}
      />
      <FactLine icon="time-outline" text={meetingAt && t('events.eventRoomPlanWhenLabel', { when })} />
      <FactLine
        icon="people-outline"
        text={maxGroupSize ? t('events.eventRoomPlanMaxGroupLabel', { count: maxGroupSize }) : null}
      />
      <FactLine
        icon="eye-off-outline"
        text={visibility === 'event' ? null : t(`eventRoom.plans.audience.${visibility}`)}
      />
      {isCrewMessagingEnabled() && <MeetupChatActions plan={plan} viewerId={viewerId} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  byline: { flex: 1 },
});
