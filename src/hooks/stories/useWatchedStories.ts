import { useCallback, useEffect } from 'react';

import type { StoryItem } from '@/domain/stories/storyItem';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useWatchedStoriesStore, watchedKeyOf } from '@/stores/stories/useWatchedStoriesStore';

export function useWatchedStories(): (story: StoryItem) => boolean {
  const ownerId = useSessionOwnerId();
  const watchedIds = useWatchedStoriesStore((state) => state.watchedIds);
  useEffect(() => void useWatchedStoriesStore.getState().load(), [ownerId]);
  return useCallback((story) => watchedIds.includes(watchedKeyOf(story)), [watchedIds]);
}
