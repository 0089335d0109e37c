import { useCallback, useEffect, useState } from 'react';

import { createInFlight } from '@/core/async/inFlight';
import { captureAccount } from '@/core/session/account';
import { hasRealBackendSession } from '@/core/session/authSession';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import type { PendingEventInvite } from '@/domain/notifications/pendingInvites';
import { fetchPendingEventInvitesForUser } from '@/services/events/invites/inviteReads';

type Held = {
  userId: string;
  invites: PendingEventInvite[];
  hasLoaded: boolean;
  isLoading: boolean;
  hasError: boolean;
};

const NO_INVITES: PendingEventInvite[] = [];

export function usePendingEventInvites(enabled = true) {
  const userId = useAuthSessionStore(({ session }) =>
    enabled && session.resolution !== 'recovering' && hasRealBackendSession(session) ? session.userId : null,
  );
  const [held, setHeld] = useState<Held>();
  const [loads] = useState(() => createInFlight<void>());

  const refresh = useCallback(async () => {
    if (!userId) return;
    const update = (change: Partial<Held>) =>
      setHeld((last) => ({
        userId,
        invites: last?.userId === userId ? last.invites : NO_INVITES,
        hasLoaded: last?.userId === userId && last.hasLoaded,
        isLoading: false,
        hasError: false,
        ...change,
      }));

    await loads.run(userId, async () => {
      const account = captureAccount();
      update({ isLoading: true });
      const result = await fetchPendingEventInvitesForUser();
      if (account.isCurrent())
        update(result.ok ? { invites: result.data, hasLoaded: true } : { hasError: true });
    });
  }, [loads, userId]);

  useEffect(() => {
    void refresh();
  }, [refresh]);

  const current = held?.userId === userId ? held : undefined;
  return {
    invites: current?.invites ?? NO_INVITES,
    /** False until the first successful load. Until then, `invites` is always empty. */
    hasLoaded: current?.hasLoaded ?? false,
    isLoading: current?.isLoading ?? Boolean(userId),
    hasError: current?.hasError ?? false,
    refresh,
  };
}
