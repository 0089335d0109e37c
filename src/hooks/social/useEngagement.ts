import { useCallback } from 'react';

import type { EngagementContentType } from '@/domain/social/engagement';
import { getContentShadowKey } from '@/stores/social/contentShadow';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

import { useContentShadow } from './useContentShadow';
import { useLoadedLikes, useLoadedReposts } from './useEngagementLists';

/**
 * Counts a toggle as successful if it was skipped because of another quick tap. That tap's toggle reports any failure.
 */
function allowSuperseded(error: unknown): boolean {
  if (error instanceof Error && error.name === 'AbortError') return true;
  throw error;
}

/** `toggleLike` resolves to false if the change was reverted. */
export function useContentLikeState(contentType: EngagementContentType, contentId: string) {
  const shadow = useContentShadow(getContentShadowKey(contentType, contentId));
  const isHeld = useLikeStore((store) => store.isLiked(contentType, contentId));
  useLoadedLikes();

  return {
    isLiked: shadow?.isLiked ?? isHeld,
    toggleLike: useCallback(
      () => useLikeStore.getState().toggleLike({ contentType, contentId }).catch(allowSuperseded),
      [contentType, contentId],
    ),
  };
}

/** `toggleRepost` resolves to false if the change was reverted. */
export function useContentRepostState(originalContentType: EngagementContentType, originalContentId: string) {
  const shadow = useContentShadow(getContentShadowKey(originalContentType, originalContentId));
  const isHeld = useRepostStore((store) => store.isReposted(originalContentType, originalContentId));
  useLoadedReposts();

  return {
    isReposted: shadow?.isReposted ?? isHeld,
    toggleRepost: useCallback(
      () =>
        useRepostStore
          .getState()
          .toggleRepost({ originalContentType, originalContentId })
          .catch(allowSuperseded),
      [originalContentType, originalContentId],
    ),
  };
}
