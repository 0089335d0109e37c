import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import type { AuthSession } from '@/core/session/authSession';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { getAuthAccountGeneration, getAuthSession, useAuthSessionStore } from '@/core/session/sessionStore';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { loadBlockedUserIds } from '@/services/profile/blockedUsers';
import { onProfileBlockChanged } from '@/services/social/profileEvents';

type Answer = {
  viewer: string;
  request: AbortController;
  ids: ReadonlySet<string> | null;
  error: string | null;
};

const NOBODY: ReadonlySet<string> = new Set();
const GUEST = 'guest';

/** Null until it is known who is signed in. */
function resolveViewer(session: AuthSession): string | null {
  if (confirmedMemberId()) return `member:${getAuthAccountGeneration()}`;
  return session.isHydrated && session.resolution === 'resolved' && !session.isAuthenticated ? GUEST : null;
}

const isStillViewing = (viewer: string | null) => viewer === resolveViewer(getAuthSession());

/**
 * The people who are blocked in either direction. Until the list has loaded, `isBlockedUser` returns true for everyone.
 */
export function useBlockedUserIds() {
  const viewer = useAuthSessionStore(({ session }) => resolveViewer(session));
  const [held, setHeld] = useState<Answer | null>(null);
  const newestRequest = useRef<AbortController | null>(null);

  const load = useCallback((): Promise<ReadonlySet<string>> => {
    const ownerId = confirmedMemberId();
    if (!ownerId || !viewer || !isStillViewing(viewer)) return Promise.resolve(NOBODY);

    newestRequest.current?.abort();
    const request = new AbortController();
    newestRequest.current = request;

    return loadBlockedUserIds(ownerId, request.signal).then((result) => {
      if (request.signal.aborted || !isStillViewing(viewer)) return NOBODY;
      setHeld({
        viewer,
        request,
        ids: result.ok ? result.data : null,
        error: result.ok ? null : result.error.userMessage,
      });
      return result.ok ? result.data : NOBODY;
    });
  }, [viewer]);

  const refresh = useCallback(() => {
    if (isStillViewing(viewer)) setHeld(null);
    return load();
  }, [load, viewer]);

  useEffect(() => {
    void load();
    const unsubscribe = onProfileBlockChanged(() => void refresh());
    return () => {
      unsubscribe();
      newestRequest.current?.abort();
    };
  }, [load, refresh]);

  const hasFailed = held?.viewer === viewer && held.error !== null;
  useRetryWhileFailed(hasFailed, load);

  return useMemo(() => {
    // Keep showing a failure until a new request succeeds.
    const answer = hasFailed || (held?.viewer === viewer && !held.request.signal.aborted) ? held : null;
    const verifiedIds = viewer === GUEST ? NOBODY : (answer?.ids ?? null);

    // A function, because callers may check long after the render that created it.
    const isVerificationCurrent = () =>
      verifiedIds !== null && isStillViewing(viewer) && !answer?.request.signal.aborted;

    return {
      blockedUserIds: verifiedIds ?? NOBODY,
      isBlockedUser: (userId: string | null | undefined): boolean =>
        userId ? !isVerificationCurrent() || (verifiedIds ?? NOBODY).has(userId.toLowerCase()) : false,
      isVerificationCurrent,
      isVerified: verifiedIds !== null,
      isLoading: viewer !== GUEST && answer === null,
      error: answer?.error ?? null,
      refresh,
    };
  }, [hasFailed, held, viewer, refresh]);
}
