import { useCallback, useLayoutEffect, useMemo, useRef } from 'react';

import { confirmedMemberId } from '@/core/session/confirmedMember';
import { getAuthAccountGeneration, getAuthSession, useAuthSessionStore } from '@/core/session/sessionStore';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';

/** Compare scopes by identity. If the member returns to an earlier event, that event gets a new scope. */
export interface SearchDecisionScope {
  eventId: string | null;
  ownerId: string | null;
  authenticated: boolean;
  revision: number;
}

/** Makes sure that an action's result is used only for the account and event that started it. */
export function useSearchDecisionScope(eventId: string | null) {
  const ownerId = useConfirmedMemberId();
  const authenticated = useAuthSessionStore(({ session }) => session.isAuthenticated);
  const revision = useAuthSessionStore(getAuthAccountGeneration);
  const scope = useMemo<SearchDecisionScope>(
    () => ({ eventId, ownerId, authenticated, revision }),
    [eventId, ownerId, authenticated, revision],
  );

  const newest = useRef<SearchDecisionScope>(undefined);
  const running = useRef<object>(undefined);
  useLayoutEffect(() => {
    newest.current = scope;
    return () => {
      newest.current = undefined;
      running.current = undefined;
    };
  }, [scope]);

  const begin = useCallback(() => {
    const holds = () =>
      newest.current === scope &&
      getAuthAccountGeneration() === scope.revision &&
      getAuthSession().isAuthenticated === scope.authenticated &&
      confirmedMemberId() === scope.ownerId;
    if (running.current || !holds()) return null;

    const ticket = {};
    running.current = ticket;
    return {
      isCurrent: () => running.current === ticket && holds(),
      finish() {
        if (running.current === ticket) running.current = undefined;
      },
    };
  }, [scope]);

  return { scope, begin };
}
