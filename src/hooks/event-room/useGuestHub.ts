import { useRef, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { isOneOf } from '@/core/values/read';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchGuestHub } from '@/services/event-room/guestHub';
import { showToast } from '@/stores/shell/useAppToastStore';

import { recheckRoomOnRefusal } from './recheckRoomOnRefusal';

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
  const [writeError, setWriteError] = useState<string | null>(null);
  const [isSaving, setIsSaving] = useState(false);
  const isWriting = useRef(false);

  async function runWrite(write: () => Promise<BackendResult<unknown>>, onSaved?: () => void) {
    if (isWriting.current) return;
    isWriting.current = true;
    setIsSaving(true);
    setWriteError(null);
    try {
      // The action type decides the text of the sign-in prompt. The one for comments, "Sign in to join the
      // conversation", fits all changes in the hub.
      const result = await requireAuthAction(write, { actionType: 'comment', targetId: eventId });
      if (result?.ok) {
        onSaved?.();
        showToast(t('guestHub.saved'));
      } else if (result) {
        setWriteError(result.error.userMessage);
      }
      // If a write is refused, the hub has often changed, so reload it after a failure too.
      if (result) await reload();
    } catch {
      setWriteError(t('guestHub.failed'));
    }
    isWriting.current = false;
    setIsSaving(false);
  }

  // For a failed read, don't show the service's own message about saving, because the member hasn't saved anything.
  const readError =
    error &&
    (isOneOf(error.code, ['RLS_DENIED', 'FEATURE_UNAVAILABLE'])
      ? error.userMessage
      : t('events.loadAttendeesFailed'));

  return {
    hub,
    error: writeError ?? readError,
    isSaving,
    reload: () => {
      setWriteError(null);
      return reload();
    },
    runWrite,
  };
}
