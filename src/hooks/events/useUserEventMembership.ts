import { useMemo } from 'react';

import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import {
  countUserEventMembership,
  EMPTY_USER_EVENT_MEMBERSHIP,
} from '@/domain/events/social/eventMembership';
import { useFollowingScope } from '@/hooks/following/useFollowingScope';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import {
  buildMembershipKey,
  fetchUserEventMembership,
  membershipReadOperationFromError,
} from '@/services/events/eventMembership';

function reportFailure(error: unknown): void {
  const operation = membershipReadOperationFromError(error);
  captureError(error, {
    feature: 'notifications',
    source: 'useUserEventMembership',
    action: operation ? `fetch_membership_${operation}` : 'fetch_membership',
  });
}

export function useUserEventMembership(isInView?: boolean) {
  const { anchor, followedSubjects: follows } = useFollowingScope();
  const { cityName, hydrated: hasCity } = anchor;
  const userId = useAuthSessionStore(({ session }) =>
    hasCity && hasRealBackendSession(session) && session.resolution !== 'recovering'
      ? session.userId
      : undefined,
  );
  const generation = useAuthSessionStore(getAuthAccountGeneration);
  const key = useMemo(
    () => (userId ? buildMembershipKey({ userId, follows, cityName }, generation) : null),
    [userId, follows, cityName, generation],
  );

  const { value: membership = EMPTY_USER_EVENT_MEMBERSHIP, reload: refresh } = useScopedValue(
    key,
    ({ isWanted }) =>
      fetchUserEventMembership({ userId: userId ?? '', follows, cityName }).catch((error: unknown) => {
        if (isWanted()) reportFailure(error);
        throw error;
      }),
    { isInView },
  );

  return { membership, interactedEventCount: countUserEventMembership(membership), refresh };
}
