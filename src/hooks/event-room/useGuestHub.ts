import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendError, BackendResult } from '@/core/backend/result';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { isOneOf } from '@/core/values/read';
import type { GuestHub } from '@/domain/event-room/guestHub';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchGuestHub } from '@/services/event-room/guestHub';
import { showToast } from '@/stores/shell/useAppToastStore';

import { recheckRoomOnRefusal } from './recheckRoomOnRefusal';

interface WriteOptions {
  onSaved?: () => void;
  /** Whether the hub shows that the change was stored. This ends the error of a write whose response got lost. */
  isStored?: (hub: GuestHub) => boolean;
}
type WriteFailure = Pick<BackendError, 'userMessage' | 'isUnanswered'> & Pick<WriteOptions, 'isStored'>;

export type GuestHubWriter = Pick<ReturnType<typeof useGuestHub>, 'runWrite' | 'isSaving'>;

/** Reloads each minute, because the host may have decided about a request. */
export function useGuestHub(eventId: string, isVisible: boolean) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const {
    data: hub,
    error,
    reload,
  } = useScopedRead(eventId, async () => recheckRoomOnRefusal(await fetchGuestHub(eventId)), {
    isInView: isVisible,
    reloadOn: [subscribeToMinuteTicks],
  });
  const [failedWrite, setFailedWrite] = useState<WriteFailure | null>(null);
  const { running, attempt } = useSingleAttempt<'write'>();
  if (hub && failedWrite?.isUnanswered && failedWrite.isStored?.(hub)) setFailedWrite(null);

  const runWrite = (write: () => Promise<BackendResult<unknown>>, { onSaved, isStored }: WriteOptions = {}) =>
    attempt('write', async () => {
      setFailedWrite(null);
      try {
        // The action type decides the text of the sign-in prompt. The one for comments, "Sign in to join the
        // conversation", fits all changes in the hub.
        const result = await requireAuthAction(write, { actionType: 'comment', targetId: eventId });
        if (result?.ok) {
          onSaved?.();
          showToast(t('guestHub.saved'));
        } else if (result) {
          setFailedWrite({ ...result.error, isStored });
        }
        // If a write is refused, the hub has often changed, so reload it after a failure too.
        if (result) await reload();
      } catch {
        setFailedWrite({ userMessage: t('guestHub.failed') });
      }
    });

  // For a failed read, don't show the service's own message about saving, because the member hasn't saved anything.
  const readError =
    error &&
    (isOneOf(error.code, ['RLS_DENIED', 'FEATURE_UNAVAILABLE'])
      ? error.userMessage
      : t('events.loadAttendeesFailed'));

  return {
    hub,
    error: failedWrite?.userMessage ?? readError,
    isSaving: running !== null,
    reload: () => {
      setFailedWrite(null);
      return reload();
    },
    runWrite,
  };
}
