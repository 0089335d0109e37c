import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import { withTimeout } from '@/core/async/timeout';
import { subscribeToReturnAfterAbsence } from '@/core/realtime/foreground';
import { captureAccount } from '@/core/session/account';
import { SECOND_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import { buildMyPlans, type MyPlanItem } from '@/domain/event-detail/plans/myPlans';
import { type ScopedValue, selectEventDetailScopedValue } from '@/domain/event-detail/viewerScope';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { fetchMyPlansSnapshot } from '@/services/event-detail/myPlansSnapshot';

export type MyPlansState =
  | { phase: 'loading' | 'error' }
  | { phase: 'ready'; items: MyPlanItem[]; isOutdated?: boolean };

const WATCHDOG_MS = 12 * SECOND_MS;

async function readPlans(userId: string, signal: AbortSignal): Promise<MyPlansState> {
  try {
    const result = await withTimeout(fetchMyPlansSnapshot(userId, signal), WATCHDOG_MS);
    if (!result.ok || result.sourceStatus !== 'backend') return { phase: 'error' };
    return { phase: 'ready', items: buildMyPlans(userId, result.data, nowIso()) };
  } catch {
    return { phase: 'error' };
  }
}

/** Read afresh whenever the screen comes into view, or someone comes back after a while. A guest has no plans. */
export function useMyPlans() {
  const userId = useSessionOwnerId();
  const [held, setHeld] = useState<ScopedValue<MyPlansState> | null>(null);
  const running = useRef<AbortController>(undefined);

  const load = useCallback(async () => {
    if (!userId) return;
    running.current?.abort();
    const request = new AbortController();
    running.current = request;
    const account = captureAccount();

    // Plans that are on show stay there while they are read again, and also when that fails.
    const isShown = (shown: typeof held) => shown?.scope === userId && shown.value.phase === 'ready';
    setHeld((shown) => (isShown(shown) ? shown : null));
    const value = await readPlans(userId, request.signal);
    if (!request.signal.aborted && account.isCurrent()) {
      setHeld((shown) =>
        value.phase === 'error' && shown?.value.phase === 'ready' && isShown(shown)
          ? { scope: userId, value: { ...shown.value, isOutdated: true } }
          : { scope: userId, value },
      );
    }
    request.abort();
  }, [userId]);

  useFocusEffect(
    useCallback(() => {
      void load();
      const stopWatching = subscribeToReturnAfterAbsence(() => void load());
      return () => {
        stopWatching();
        running.current?.abort();
      };
    }, [load]),
  );

  return {
    state: selectEventDetailScopedValue<MyPlansState>(held, userId, { phase: userId ? 'loading' : 'error' }),
    reload: userId ? () => void load() : undefined,
  };
}
