import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Touchable } from '@design/buttons/Touchable';
import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { EventCardBody } from '@/components/events/EventCardBody';
import {
  type MyPlanItem,
  PLAN_REQUEST_LABELS,
  type PlanEventSummary,
} from '@/domain/event-detail/plans/myPlans';
import { resolvePlanCityKey } from '@/domain/event-detail/plans/travelPlans';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

export interface PlanActions {
  onOpenEvent: (event: PlanEventSummary) => void;
  onOpenRoom: (event: PlanEventSummary, tab: 'chat' | 'people') => void;
}

function describeStatus({ event, group, requestStatus, rsvpStatus }: MyPlanItem) {
  if (group === 'cancelled') return { key: 'myPlansV31.cancelled', tone: 'danger' } as const;
  if (group === 'past' && !event.isPostponed && (rsvpStatus ?? requestStatus))
    return { key: 'create.statusBadge.ended', tone: 'neutral' } as const;
  if (requestStatus) return { key: PLAN_REQUEST_LABELS[requestStatus], tone: 'warning' } as const;
  if (rsvpStatus === 'going') return { key: 'myPlansV31.going', tone: 'accent' } as const;
  return { key: rsvpStatus ? 'myPlansV31.interested' : 'myPlansV31.saved', tone: 'neutral' } as const;
}

export function MyPlanRow({ item, onOpenEvent, onOpenRoom }: PlanActions & { item: MyPlanItem }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { event, saved, rsvpStatus, requestStatus } = item;
  const look = useEventCardLook('plans', event.category);
  const status = describeStatus(item);
  const cityKey = event.sourceCityKey ?? resolvePlanCityKey(event);
  const timeZone = resolveEventTimeZone({ timeZone: event.timeZone, cityKey });

  return (
    <Card style={[look.frame, styles.card, { padding: look.padding }]} testID={`my-plan-${event.id}`}>
      <Touchable accessibilityLabel={event.title} onPress={() => onOpenEvent(event)}>
        <EventCardBody
          look={look}
          picture={
            look.picture && (
              <EventCover
                eventId={event.id}
                imageUrl={event.imageUrl || null}
                title={event.title}
                displaySize={look.isRow ? 'thumb' : 'card'}
                style={look.picture}
              />
            )
          }
        >
          <Text {...look.title}>{event.title}</Text>
          <Text variant="supporting" numberOfLines={2}>
            {formatEventTime(event.date, { timeZone, allDay: event.isAllDay, namesZone: true }) ||
              t('myPlansV31.dateTbd')}
          </Text>
          <Text variant="supporting" color="v3TextSecondary" numberOfLines={1}>
            {joinLine(
              // An event without a venue has its city's name as `venue`. Don't show the name twice.
              event.venue === event.city ? null : translateKnownCopy(event.venue, t),
              event.city && localizeStoredCityName(event.city, cityKey, t),
            )}
          </Text>
          <View style={styles.wrap}>
            <Badge label={t(status.key)} tone={status.tone} />
            {event.isPostponed && <Badge label={t('myPlansV31.postponed')} tone="warning" />}
            {saved && (rsvpStatus ?? requestStatus) && <Badge label={t('myPlansV31.saved')} tone="neutral" />}
          </View>
          <Text variant="label" color="v3Accent">
            {t('myPlansV31.viewEvent')}
          </Text>
        </EventCardBody>
      </Touchable>
      <MyPlansRoomShortcuts item={item} onOpenRoom={onOpenRoom} />
    </Card>
  );
}

function MyPlansRoomShortcuts({ item, onOpenRoom }: Pick<PlanActions, 'onOpenRoom'> & { item: MyPlanItem }) {
  const { t } = useAppTranslation();
  if (item.group !== 'upcoming' || item.requestStatus) return null;

  return (
    <View style={styles.wrap}>
      <OvChip
        compact
        icon="chatbubble-outline"
        label={t('eventPlanningHub.chat')}
        onPress={() => onOpenRoom(item.event, 'chat')}
      />
      <OvChip
        compact
        icon="people-outline"
        label={t('eventPlanningHub.people')}
        onPress={() => onOpenRoom(item.event, 'people')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginVertical: 2 },
});
