import { useEffect } from 'react';

import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

export function useLoadedLikes(): void {
  const needsLoad = useLikeStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadLikes } = useLikeStore.getState();
    if (needsLoad && !isRefreshing) void loadLikes();
  }, [needsLoad]);
}

export function useLoadedReposts(): void {
  const needsLoad = useRepostStore((store) => !store.hydrated && !store.isRefreshing);
  useEffect(() => {
    const { isRefreshing, loadReposts } = useRepostStore.getState();
    if (needsLoad && !isRefreshing) void loadReposts();
  }, [needsLoad]);
}
