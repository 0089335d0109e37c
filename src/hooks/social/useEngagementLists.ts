import { useEffect } from 'react';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

/** Has the member's likes loaded, without redrawing when they change. */
export function useLoadedLikes(): void {
  const needsLoad = useLikeStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadLikes } = useLikeStore.getState();
    if (needsLoad && !isRefreshing) void loadLikes();
  }, [needsLoad]);
}

/** All of the member's likes. */
export function useContentLikes() {
  const enabled = useConfirmedMemberId() !== null;
  const { likes, hydrated, isRefreshing, error, isLiked, toggleLike, refreshLikes } = useLikeStore();
  useLoadedLikes();
  return {
    likes,
    likeCount: likes.length,
    isLoading: !hydrated && likes.length === 0,
    isRefreshing,
    error,
    enabled,
    hydrated,
    isLiked,
    toggleLike,
    refresh: async () => (enabled ? refreshLikes() : undefined),
  };
}

export function invalidateContentLikesCache(): void {
  void useLikeStore.getState().clearOnLogout();
}

/** Has the member's reposts loaded, without redrawing when they change. */
export function useLoadedReposts(): void {
  const needsLoad = useRepostStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadReposts } = useRepostStore.getState();
    if (needsLoad && !isRefreshing) void loadReposts();
  }, [needsLoad]);
}

/** All of the member's reposts. */
export function useContentReposts() {
  const enabled = useConfirmedMemberId() !== null;
  const { reposts, hydrated, isRefreshing, error, isReposted, toggleRepost, refreshReposts } =
    useRepostStore();
  useLoadedReposts();
  return {
    reposts,
    repostCount: reposts.length,
    isLoading: !hydrated && reposts.length === 0,
    isRefreshing,
    error,
    enabled,
    hydrated,
    isReposted,
    toggleRepost,
    refresh: async () => (enabled ? refreshReposts() : undefined),
  };
}

export function invalidateContentRepostsCache(): void {
  void useRepostStore.getState().clearOnLogout();
}
