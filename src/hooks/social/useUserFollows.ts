import { useCallback } from 'react';

import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { logActivityAsync } from '@/core/usage/activityLog';
import type { FollowItem } from '@/domain/social/followItem';
import type { FollowInput } from '@/domain/social/followList';
import { useFollowStore } from '@/stores/social/useFollowStore';

const NO_FOLLOWS: FollowItem[] = [];

function refresh(): Promise<void> {
  return useFollowStore.getState().refreshFollows({ force: true });
}

async function toggleFollow(input: FollowInput): Promise<boolean> {
  const store = useFollowStore.getState();
  const activityType = store.isFollowing(input.subjectType, input.subjectKey) ? 'unfollow' : 'follow';
  const isConfirmed = await store.toggleFollow(input);
  if (isConfirmed && input.subjectType === 'user') {
    const userId = resolveAuthSessionUserIdFromStore();
    logActivityAsync({ userId, activityType, entityType: 'user', entityId: input.subjectKey });
  }
  return isConfirmed;
}

/** Call `ensureHydrated` in an effect to load the follows. */
export function useUserFollows() {
  const userId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const {
    ownerUserId,
    isRefreshing,
    lastRefreshedAt,
    error,
    hydrated,
    follow,
    unfollow,
    follows: held,
  } = useFollowStore();
  const enabled = userId !== null;
  const follows = enabled && ownerUserId === userId ? held : NO_FOLLOWS;

  const ensureHydrated = useCallback(async () => {
    const store = useFollowStore.getState();
    if (store.ownerUserId !== userId || !store.hydrated) return store.loadFollows();
    if (store.isRefreshing) return undefined;
    return store.follows.length === 0 && store.lastRefreshedAt === null ? store.refreshFollows() : undefined;
  }, [userId]);

  return {
    follows,
    enabled,
    hydrated,
    /** If true, an empty list means that the member follows nobody. */
    isKnown: follows.length > 0 || (ownerUserId === userId && lastRefreshedAt !== null),
    isLoading: (enabled && ownerUserId !== userId) || (follows.length === 0 && (!hydrated || isRefreshing)),
    error,
    ensureHydrated,
    refresh,
    follow,
    unfollow,
    toggleFollow,
  };
}
