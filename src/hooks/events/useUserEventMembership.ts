import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import {
  countUserEventMembership,
  EMPTY_USER_EVENT_MEMBERSHIP,
  type UserEventMembership,
} from '@/domain/events/social/eventMembership';
import { useFollowingScope } from '@/hooks/following/useFollowingScope';
import {
  buildMembershipKey,
  fetchUserEventMembership,
  membershipReadOperationFromError,
} from '@/services/events/eventMembership';
import { isCurrentMembershipSession } from '@/services/events/memberScope';

function reportFailure(error: unknown): void {
  const operation = membershipReadOperationFromError(error);
  captureError(error, {
    feature: 'notifications',
    source: 'useUserEventMembership',
    action: operation ? `fetch_membership_${operation}` : 'fetch_membership',
  });
}

/** The signed-in member's events; empty until read for this very account, city and follows. */
export function useUserEventMembership(enabled = true) {
  const { anchor, followedSubjects: follows } = useFollowingScope();
  const { cityName, hydrated: hasCity } = anchor;
  const userId = useAuthSessionStore(({ session }) =>
    enabled && hasCity && hasRealBackendSession(session) && session.resolution !== 'recovering'
      ? session.userId
      : undefined,
  );
  const generation = useAuthSessionStore(getAuthAccountGeneration);
  const query = useMemo(() => (userId ? { userId, follows, cityName } : null), [userId, follows, cityName]);
  const key = useMemo(() => query && buildMembershipKey(query, generation), [query, generation]);

  const [stored, setStored] = useState<{ key: string | null; membership: UserEventMembership }>();
  const latestRequest = useRef<object>(null);

  const refresh = useCallback(async () => {
    if (!query || !isCurrentMembershipSession(query.userId, generation)) return;
    const request = {};
    latestRequest.current = request;
    const isWanted = () =>
      latestRequest.current === request && isCurrentMembershipSession(query.userId, generation);

    await fetchUserEventMembership(query).then(
      (membership) => isWanted() && setStored({ key, membership }),
      (error: unknown) => isWanted() && reportFailure(error),
    );
  }, [query, key, generation]);

  useEffect(() => {
    void refresh();
    return () => {
      latestRequest.current = null;
    };
  }, [refresh]);

  const membership = stored?.key === key ? stored.membership : EMPTY_USER_EVENT_MEMBERSHIP;
  return { membership, interactedEventCount: countUserEventMembership(membership), refresh };
}
