import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { InlineError } from '@design/states/InlineError';
import { LiveText } from '@design/states/LiveRegion';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { PLAN_REQUEST_LABELS } from '@/domain/event-detail/plans/myPlans';
import { RSVP_INTENTS } from '@/domain/events/social/rsvp';
import { isEventAttendanceOpen } from '@/domain/events/time/eventLifecycle';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { EventPageState } from '@/hooks/event-detail/useEventPage';

import { answerLabel } from './answerLabel';
import { EventActionButton, EventActionGrid } from './EventActionButton';

const CHOICE_ICONS = { going: 'checkmark-circle-outline', maybe: 'help-circle-outline' } as const;

interface EventPlanningHubProps {
  event: EventDetail;
  page: EventPageState;
}

function describeStanding({ event, page }: EventPlanningHubProps, t: Translate): string {
  if (event.requestStatus) return t(PLAN_REQUEST_LABELS[event.requestStatus]);
  if (page.rsvp.selection) return t(`eventPlanningHub.answered.${page.rsvp.selection}`);
  if (event.isHosting) return t('eventPlanningHub.hosting');
  if (page.checkIn.hasCheckedIn) return t('eventDetail.checkIn.title');
  if (event.hasDeclined) return t('eventPlanningHub.answered.declined');
  return t(page.canRsvp ? 'eventPlanningHub.question' : 'eventPlanningHub.closed');
}

function ManageRow({ event }: Pick<EventPlanningHubProps, 'event'>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <ListRow
      icon="options-outline"
      title={t('eventPlanningHub.manage')}
      onPress={() =>
        router.navigate({ pathname: '/create/event-studio/[id]', params: { id: event.eventId } })
      }
      testID="event-manage"
    />
  );
}

function ManageCard({ event }: Pick<EventPlanningHubProps, 'event'>) {
  const styles = useEditionStyles(sheet);
  return (
    <Card style={styles.manage}>
      <ManageRow event={event} />
    </Card>
  );
}

export function EventPlanningHub({ event, page }: EventPlanningHubProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const { rsvp, checkIn, sharing, confidence } = page;
  const { selection, attempt } = rsvp;
  // Don't ask "Are you going?" on the spot. The heading then says that the member has checked in.
  const isJustHere = checkIn.hasCheckedIn && !selection && !event.requestStatus && !event.isHosting;
  const isDenied = event.requestStatus === 'denied';
  const hasAnswer = !isDenied && (selection !== null || event.requestStatus !== null);
  const isOpen = isEventAttendanceOpen(page.lifecycle);
  // A postponed event takes no new RSVPs. But its guests can still withdraw, and its host can still manage it.
  const isHeld = page.lifecycle === 'postponed' && (hasAnswer || event.isHosting);
  if (!(isOpen || isHeld) || event.isAwaitingReview)
    return event.isHosting ? <ManageCard event={event} /> : null;

  // Hosts don't need to RSVP, so don't ask them. A host who has an RSVP anyway can still change or withdraw it.
  const isAsked = page.canRsvp && !isDenied && (hasAnswer || !event.isHosting);
  // Hide "going" from people on the waitlist of a full event. They get a place automatically when there is room.
  const canTakePlace = !(event.isFull && event.requestStatus === 'waitlist');
  const failure = attempt?.intent ? 'eventDetail.errors.saveRsvp' : 'eventDetail.errors.cancelRsvp';

  return (
    <Card style={styles.hub} testID="event-planning-hub">
      <View style={styles.heading}>
        <LiveText onlyChanges role="heading" variant="sectionHeading">
          {describeStanding({ event, page }, t)}
        </LiveText>
        {!(isJustHere && confidence.plans === 'none_reported') && (
          <Text variant="supporting" color="v3TextSecondary" testID="event-plans-signal">
            {t(`eventPlanningHub.plans.${confidence.plans}`, { count: confidence.goingCount ?? 0 })}
          </Text>
        )}
      </View>
      {isAsked && (
        <EventActionGrid>
          {RSVP_INTENTS.filter((intent) => canTakePlace || intent !== 'going').map((intent) => (
            <EventActionButton
              key={intent}
              icon={CHOICE_ICONS[intent]}
              label={t(answerLabel(intent, rsvp))}
              variant={selection === intent ? 'primary' : 'secondary'}
              selected={selection === intent}
              aria-busy={attempt?.status === 'pending'}
              onPress={() => rsvp.onProtectedAction(intent)}
              style={styles.choice}
              testID={`event-rsvp-${intent}`}
            />
          ))}
        </EventActionGrid>
      )}
      {attempt?.status === 'failed' && (
        <InlineError
          message={attempt.reason ?? t(failure)}
          onRetry={rsvp.onRetryRsvp}
          testID="event-rsvp-failed"
        />
      )}
      {hasAnswer && (
        <View style={styles.links}>
          <Touchable role="link" onPress={() => router.navigate(PROFILE_ROUTES.myPlans)} style={styles.link}>
            <Text variant="label" color="v3Accent">
              {t('eventPlanningHub.viewPlans')}
            </Text>
          </Touchable>
          <Touchable onPress={rsvp.onCancelRsvp} style={styles.link} testID="event-rsvp-cancel">
            <Text variant="label" color="v3TextSecondary">
              {t('eventPlanningHub.cancel')}
            </Text>
          </Touchable>
        </View>
      )}
      {(event.isHosting || (checkIn.isOpen && !isJustHere) || (isOpen && sharing.canInvite)) && (
        <View style={styles.more}>
          {event.isHosting && <ManageRow event={event} />}
          {checkIn.isOpen && !isJustHere && (
            <ListRow
              icon={checkIn.hasCheckedIn ? 'checkmark-done' : 'navigate-outline'}
              title={t(checkIn.hasCheckedIn ? 'eventDetail.checkIn.title' : 'eventDetail.checkIn.action')}
              subtitle={
                checkIn.hasCheckedIn
                  ? null
                  : t(checkIn.isSubmitting ? 'eventDetail.checkIn.locating' : 'eventDetail.checkIn.hint')
              }
              busy={checkIn.isSubmitting}
              onPress={checkIn.hasCheckedIn ? undefined : checkIn.onCheckIn}
              testID="event-check-in"
            />
          )}
          {isOpen && sharing.canInvite && (
            <ListRow
              icon="person-add-outline"
              title={t('events.invite.title')}
              onPress={sharing.onInvitePeople}
              testID="event-invite"
            />
          )}
          {isOpen && sharing.onShareUnlistedLink && (
            <ListRow
              icon="key-outline"
              title={t('eventDetail.invite.link')}
              subtitle={t('eventDetail.invite.linkHint')}
              onPress={sharing.onShareUnlistedLink}
              testID="event-unlisted-link"
            />
          )}
        </View>
      )}
    </Card>
  );
}

const sheet = StyleSheet.create({
  manage: { paddingVertical: 4 },
  hub: { gap: 14 },
  choice: { flexBasis: 120 },
  heading: { gap: 2 },
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', marginVertical: -10 },
  link: { minHeight: 44, justifyContent: 'center' },
  more: { marginBottom: -12, borderTopWidth: StyleSheet.hairlineWidth, borderColor: Colors.divider },
});
