import { useCallback, useEffect, useRef, useState } from 'react';

import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import type { GuestHub } from '@/domain/event-room/guestHub';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useForegroundRealtimeReconnect } from '@/hooks/shell/useForegroundRealtimeReconnect';
import { fetchGuestHub } from '@/services/event-room/guestHub';
import { showToast } from '@/stores/shell/useAppToastStore';

export type GuestHubWriter = Pick<ReturnType<typeof useGuestHub>, 'runWrite' | 'isSaving'>;

/** Reads the hub each time that it comes into view. */
export function useGuestHub(eventId: string, isVisible: boolean) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const foregroundReturns = useForegroundRealtimeReconnect();
  const [hub, setHub] = useState<GuestHub | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [isSaving, setIsSaving] = useState(false);
  const isWriting = useRef(false);
  const newestLoad = useRef<symbol>(undefined);

  const reload = useCallback(() => {
    const load = (newestLoad.current = Symbol());
    return fetchGuestHub(eventId).then((result) => {
      if (newestLoad.current !== load) return;
      if (result.ok) setHub(result.data);
      setError(result.ok ? null : result.error.userMessage);
    });
  }, [eventId]);

  useEffect(() => {
    if (isVisible) void reload();
  }, [isVisible, reload, foregroundReturns]);

  /** One write at a time: a second tap does nothing. */
  async function runWrite(write: () => Promise<BackendResult<unknown>>, onSaved?: () => void) {
    if (isWriting.current) return;
    isWriting.current = true;
    setIsSaving(true);
    setError(null);
    try {
      const result = await requireAuthAction(write, { actionType: 'comment', targetId: eventId });
      if (result?.ok) {
        onSaved?.();
        showToast(t('guestHub.saved'));
        await reload();
      } else if (result) {
        setError(result.error.userMessage);
      }
    } catch {
      setError(t('guestHub.failed'));
    }
    isWriting.current = false;
    setIsSaving(false);
  }

  return { hub, error: translateKnownCopy(error, t), isSaving, reload, runWrite };
}
