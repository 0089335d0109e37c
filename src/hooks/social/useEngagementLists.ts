import { useEffect } from 'react';

import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

/** Loads the member's likes, without re-rendering when they change. */
export function useLoadedLikes(): void {
  const needsLoad = useLikeStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadLikes } = useLikeStore.getState();
    if (needsLoad && !isRefreshing) void loadLikes();
  }, [needsLoad]);
}

/** Loads the member's reposts, without re-rendering when they change. */
export function useLoadedReposts(): void {
  const needsLoad = useRepostStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadReposts } = useRepostStore.getState();
    if (needsLoad && !isRefreshing) void loadReposts();
  }, [needsLoad]);
}
