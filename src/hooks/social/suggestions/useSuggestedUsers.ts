import { useMemo } from 'react';

import { collectFollowedUserIds } from '@/domain/social/followList';
import { suggestedUserEligibilitySignature } from '@/domain/social/suggestions/viewerContext';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { getSuggestedUsersForMe } from '@/services/social/suggestions/suggestedUsers';
import { fetchUserFollows } from '@/services/social/userFollows';

import { useSuggestionDismissals } from '../useSuggestionDismissals';
import { useSuggestionViewer } from './useSuggestionViewer';

export function useSuggestedUsers(limit: number) {
  const { viewer, isReady } = useSuggestionViewer();
  const { dismissedKeys } = useSuggestionDismissals();
  const { viewerUserId, blockedUserIds } = viewer;

  const scope = `${viewerUserId}:${limit}:${suggestedUserEligibilitySignature(viewer)}`;
  const { data, error, isLoading, reload } = useScopedRead(isReady ? scope : null, async ({ isReload }) => {
    const follows = await fetchUserFollows();
    if (!follows.ok) return follows;
    const followedUserIds = collectFollowedUserIds(follows.data);
    return getSuggestedUsersForMe(limit, { ...viewer, followedUserIds }, isReload);
  });

  const users = useMemo(
    () =>
      (data ?? []).filter(
        ({ userId }) => !blockedUserIds.has(userId) && !dismissedKeys.has(`user:${userId}`),
      ),
    [blockedUserIds, data, dismissedKeys],
  );
  return {
    users,
    isLoading: viewerUserId !== null && (!isReady || isLoading),
    error: error?.message ?? null,
    isOutdated: error !== undefined && users.length > 0,
    refresh: reload,
  };
}
