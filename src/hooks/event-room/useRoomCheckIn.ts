import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { useMemberPress } from '@/hooks/auth/useMemberPress';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { submitPulseCheckIn } from '@/stores/events/pulseCheckIn';

type CheckInError = { message: string; needsLocation?: boolean };

export function useRoomCheckIn(eventId: string, refreshPeople: () => Promise<boolean>) {
  const { t } = useAppTranslation();
  const { running, attempt } = useSingleAttempt<'checkIn'>();
  const [error, setError] = useState<CheckInError | null>(null);

  async function submit(): Promise<CheckInError | null> {
    const result = await submitPulseCheckIn({ eventId });
    if (!result.ok) {
      const { userMessage, message } = result.error;
      return {
        message: userMessage,
        needsLocation: message === 'checkin_location_required',
      };
    }
    if (result.sourceStatus !== 'backend') return { message: t('eventDetail.errors.checkIn') };
    return (await refreshPeople()) ? null : { message: t('events.eventRoomCheckInRefreshFailed') };
  }

  const run = () =>
    attempt('checkIn', async () => {
      setError(null);
      setError(await submit().catch(() => ({ message: t('eventDetail.errors.checkIn') })));
    });

  const checkIn = useMemberPress(`room-check-in:${eventId}`, run, {
    actionType: 'check_in',
    targetId: eventId,
  });

  return { checkIn, isCheckingIn: running !== null, error };
}
