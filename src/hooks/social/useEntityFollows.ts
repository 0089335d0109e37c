import { useEffect, useMemo } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useEntityFollowsStore } from '@/stores/social/useEntityFollowsStore';

export function useEntityFollows() {
  const memberId = useConfirmedMemberId();
  const store = useEntityFollowsStore();
  const { ensureLoaded } = store;

  useEffect(() => {
    if (memberId) void ensureLoaded();
  }, [ensureLoaded, memberId]);

  return useMemo(() => {
    const { follows, hydrated, isRefreshing, follow, unfollow, refresh } = store;
    const enabled = memberId !== null;
    const getNotificationLevel = (entityId: string | null | undefined) =>
      follows.find((item) => item.entityId === entityId)?.notificationLevel ?? null;
    const isFollowing = (entityId: string | null | undefined) => getNotificationLevel(entityId) !== null;

    return {
      follows,
      enabled,
      isLoading: enabled && (!hydrated || isRefreshing),
      hydrated: !enabled || hydrated,
      isFollowing,
      getNotificationLevel,
      follow,
      unfollow,
      toggleFollow: (entityId: string) => (isFollowing(entityId) ? unfollow(entityId) : follow(entityId)),
      refresh,
    };
  }, [memberId, store]);
}
