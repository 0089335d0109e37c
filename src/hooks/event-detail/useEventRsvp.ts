import { useEffect, useRef, useState } from 'react';

import { featureFlags } from '@config/featureFlags';
import { t } from '@i18n/i18n';

import { trackRsvpIntent } from '@/core/analytics/events';
import { alertFailure } from '@/core/backend/alertFailure';
import { isOptimisticFriendlyBackendError, optimisticFriendlyAlertTitle } from '@/core/backend/optimistic';
import type { BackendError } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { type EventDetail, resolveEventDetailLifecycle } from '@/domain/event-detail/eventDetail';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { isEventAttendanceOpen } from '@/domain/events/time/eventLifecycle';
import { canSubmitGoingMaybeRsvp, isRsvpDeadlineOpen } from '@/domain/events/time/rsvpWindow';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { askBeforeLosingPlace } from '@/hooks/events/askBeforeLosingPlace';
import { showAppAlert } from '@/platform/feedback/alerts';
import { allowsLocalMockRsvp } from '@/services/auth/mockGuards';
import { fetchUserRsvpForEvent } from '@/services/events/rsvp/rsvpReads';
import { submitWaitlistRequest } from '@/stores/event-room/guestResponses';
import { cancelPulseRsvp, submitPulseRsvp } from '@/stores/events/pulseRsvp';
import {
  applyOptimisticRsvpShadow,
  clearOptimisticRsvpShadow,
  resolveShadowedRsvpIntent,
  rollbackOptimisticRsvpShadow,
} from '@/stores/events/rsvpShadow';
import { getContentShadowKey } from '@/stores/social/contentShadow';

/** Null means no RSVP. */
type Answer = RsvpIntent | null;
type RsvpAttempt = { status: 'pending' | 'confirmed' | 'failed'; intent: Answer; reason?: string };

export interface EventRsvpOptions {
  referredByUserId?: string;
  onAnswered: (intent: Answer) => void;
  reload: () => void;
}

function isOpenTo(intent: Answer, event: EventDetail): boolean {
  const lifecycle = resolveEventDetailLifecycle(event);
  // An RSVP can still be cancelled after the deadline, and for a postponed event.
  return intent
    ? canSubmitGoingMaybeRsvp({ lifecycle, rsvpClosesAt: event.rsvpClosesAt })
    : isEventAttendanceOpen(lifecycle) || lifecycle === 'postponed';
}

/** The screen must have a `key` of event and viewer, so that this state is reset when either changes. */
export function useEventRsvp(event: EventDetail, { referredByUserId, onAnswered, reload }: EventRsvpOptions) {
  const { eventId, backendEventId, title } = event;
  const viewerId = useSessionOwnerId();
  const allowLocalFallback = allowsLocalMockRsvp(useAccountPersona());
  const { requireAuthAction } = useRequireAuthAction();
  const [selection = event.rsvpIntent ?? null, setSelection] = useState<Answer>();
  const [attempt, setAttempt] = useState<RsvpAttempt | null>(null);
  const isUnderWay = useRef(false);
  const lookupGeneration = useRef(0);
  const shadowKey = getContentShadowKey('event', backendEventId ?? eventId);

  // Update the RSVP each time the event is read, because it can also be changed in the event's room.
  const [newestRead, setNewestRead] = useState(event);
  if (newestRead !== event) {
    setNewestRead(event);
    if (event.rsvpIntent !== undefined && attempt?.status !== 'pending') setSelection(event.rsvpIntent);
  }
  // An event that comes from a card doesn't include the RSVP, so look it up.
  useEffect(() => {
    const generation = ++lookupGeneration.current;
    if (!viewerId || !event.backendEventId || event.rsvpIntent !== undefined || isUnderWay.current) return;
    void fetchUserRsvpForEvent(event.backendEventId, viewerId).then((result) => {
      if (result.ok && generation === lookupGeneration.current) setSelection(result.data);
    });
  }, [event, viewerId]);

  // Clear the pending change when leaving. Otherwise, a failed attempt could hide a later RSVP.
  useEffect(() => () => clearOptimisticRsvpShadow(shadowKey), [shadowKey]);

  async function joinWaitlist() {
    const account = captureAccount();
    const result = await submitWaitlistRequest(backendEventId ?? eventId);
    if (!account.isCurrent()) return;
    if (result.ok || result.error.isUnanswered) reload();
    if (!result.ok) alertFailure(t('eventDetail.errors.saveRsvp'), result.error);
  }

  /** Whether "going" puts the member on the waitlist. */
  const isWaitlisted = featureFlags.enableGuestHub && event.isFull && selection !== 'going';

  function showRefusal(intent: Answer, { message, userMessage }: BackendError) {
    const hasWaitlist = featureFlags.enableGuestHub && message.includes('event_full') && !event.requestStatus;
    showAppAlert(
      t(intent ? 'eventDetail.errors.saveRsvp' : 'eventDetail.errors.cancelRsvp'),
      userMessage,
      hasWaitlist
        ? [
            { text: t('common.notNow'), style: 'cancel' },
            { text: t('eventDetail.rsvp.joinWaitlist'), onPress: () => void joinWaitlist() },
          ]
        : undefined,
    );
  }

  async function write(intent: Answer) {
    const account = captureAccount();
    // A request that waits for the host's approval isn't counted yet, so cancelling it must not lower a count.
    const counted = event.requestStatus ? null : selection;
    lookupGeneration.current += 1;
    setAttempt({ status: 'pending', intent });
    applyOptimisticRsvpShadow(shadowKey, counted, intent);
    logPerfMetric('rsvp_tap', { screen: 'EventDetail', intent: intent ?? 'cancel' });

    const request = intent
      ? submitPulseRsvp({ eventId, backendEventId, eventTitle: title, intent, referredByUserId })
      : cancelPulseRsvp({ eventId, backendEventId });
    const result = await request.catch(() => null);
    if (!account.isCurrent()) return;

    if (result?.ok) {
      setSelection(intent);
      setAttempt(intent && { status: 'confirmed', intent });
      onAnswered(intent);
      reload();
      clearOptimisticRsvpShadow(shadowKey);
    } else if (result && isOptimisticFriendlyBackendError(result, { allowLocalFallback })) {
      setSelection(intent);
      setAttempt(null);
      showAppAlert(optimisticFriendlyAlertTitle(result.error.code, 'rsvp'), result.error.userMessage);
    } else {
      rollbackOptimisticRsvpShadow(shadowKey, counted, intent);
      const error = result?.error;
      const refusal = error?.recoverable === false ? error : null;
      const reason =
        error?.code === 'VALIDATION_ERROR' || error?.isUnanswered ? error.userMessage : undefined;
      setAttempt(refusal ? null : { status: 'failed', intent, reason });
      if (refusal) showRefusal(intent, refusal);
      if (error?.isUnanswered) reload();
    }
  }

  async function answer(intent: Answer) {
    if (isUnderWay.current) return;
    if (!isOpenTo(intent, event))
      return showAppAlert(t('eventDetail.past.label'), t('eventDetail.past.rsvpClosed'));
    if (!backendEventId && !allowLocalFallback)
      return showAppAlert(t('eventDetail.rsvp.unavailableTitle'), t('eventDetail.rsvp.unavailableBody'));

    if (intent) trackRsvpIntent(eventId, intent);
    // Set this before checking the session, so that a second tap meanwhile does nothing.
    isUnderWay.current = true;
    const joinsWaitlist = intent === 'going' && isWaitlisted;
    try {
      await requireAuthAction(() => (joinsWaitlist ? joinWaitlist() : write(intent)), {
        actionType: 'rsvp',
        targetId: eventId,
        payload: { eventTitle: title, referredByUserId, joinsWaitlist, ...(intent && { intent }) },
      });
    } finally {
      isUnderWay.current = false;
    }
  }

  const shown = attempt?.status === 'pending' ? resolveShadowedRsvpIntent(selection, shadowKey) : selection;

  function change(intent: Answer) {
    const isWaiting = event.requestStatus === 'waitlist' && intent !== 'going';
    const holdsPlace = isWaiting || (shown === 'going' && !event.requestStatus);
    const canReturn = !event.isFull && isRsvpDeadlineOpen(event);
    askBeforeLosingPlace(holdsPlace && !canReturn && isOpenTo(intent, event), () => void answer(intent));
  }

  // The attempt's response got lost, but a later read shows that it was stored.
  const hasArrived = attempt?.status === 'failed' && attempt.intent === selection;
  return {
    selection: shown,
    attempt: hasArrived ? null : attempt,
    isWaitlisted,
    onProtectedAction(intent: RsvpIntent) {
      if (intent !== selection) change(intent);
    },
    onCancelRsvp: () => change(null),
    onRetryRsvp: () => void (attempt?.status === 'failed' && answer(attempt.intent)),
  };
}
