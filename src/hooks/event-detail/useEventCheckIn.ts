import { useState } from 'react';

import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import type { BackendErrorResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { resolveConfirmedCheckInState } from '@/domain/event-detail/checkInState';
import { type EventDetail, resolveEventDetailLifecycle } from '@/domain/event-detail/eventDetail';
import { canCheckInToEvent } from '@/domain/events/time/eventLifecycle';
import { useMemberPress } from '@/hooks/auth/useMemberPress';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import { showAppAlert } from '@/platform/feedback/alerts';
import { submitPulseCheckIn } from '@/stores/events/pulseCheckIn';

/** A check-in needs the event's exact location, so it is possible only if the viewer may see that location. */
function isCheckInOpen(event: EventDetail): boolean {
  const { allowExactLocation, coordinates, startsAt, endsAt } = event;
  const isPlaceKnown = allowExactLocation && Boolean(coordinates);
  return (
    isPlaceKnown &&
    canCheckInToEvent(resolveEventDetailLifecycle(event), { startTime: startsAt, endTime: endsAt })
  );
}

function showRefusal({ error }: BackendErrorResult): void {
  const buttons =
    error.message === 'checkin_location_required' && canOpenAppSettings
      ? [
          { text: t('common.notNow'), style: 'cancel' as const },
          { text: t('onboarding.locationOpenSettings'), onPress: () => void openAppSettings() },
        ]
      : undefined;
  alertFailure(t('eventDetail.checkIn.failed'), error, buttons);
}

export function useEventCheckIn(event: EventDetail, reload: () => void) {
  const [isConfirmed, setIsConfirmed] = useState(false);
  // The reloaded event includes the check-in. From now on use only the event's own value, because cancelling the RSVP
  // also ends the check-in.
  if (isConfirmed && event.hasCheckedIn) setIsConfirmed(false);
  const { running, attempt } = useSingleAttempt<'checkIn'>();
  const { hasCheckedIn, hereNowCount } = resolveConfirmedCheckInState(event, isConfirmed);

  async function write() {
    const account = captureAccount();
    const result = await submitPulseCheckIn({ eventId: event.eventId }).catch(() => null);
    if (!account.isCurrent()) return;

    if (result?.ok === false) {
      if (result.error.isUnanswered) reload();
      return showRefusal(result);
    }
    if (result?.sourceStatus !== 'backend')
      return showAppAlert(t('eventDetail.checkIn.failed'), t('common.tryAgain'));
    setIsConfirmed(true);
    reload();
    showAppAlert(t('eventDetail.checkIn.title'), t('eventDetail.checkIn.body'));
  }

  const checkIn = useMemberPress(`check-in:${event.eventId}`, () => attempt('checkIn', write), {
    actionType: 'check_in',
    targetId: event.eventId,
    payload: { eventTitle: event.title },
  });

  function onCheckIn() {
    if (hasCheckedIn) return;
    if (isCheckInOpen(event)) checkIn();
    else showAppAlert(t('eventDetail.past.label'), t('eventDetail.past.checkInClosed'));
  }

  return {
    isOpen: isCheckInOpen(event),
    hasCheckedIn,
    hereNowCount,
    isSubmitting: running !== null,
    onCheckIn,
  };
}
