import { useCallback } from 'react';

import type { EngagementContentType } from '@/domain/social/engagement';
import { applyShadowDelta, getContentShadowKey } from '@/stores/social/contentShadow';
import { useLikeStore } from '@/stores/social/engagement/useLikeStore';
import { useRepostStore } from '@/stores/social/engagement/useRepostStore';

import { useContentShadow } from './useContentShadow';
import { useLoadedLikes, useLoadedReposts } from './useEngagementLists';

/** A toggle that a newer one replaced has not failed: the newer one answers for both. */
function allowSuperseded(error: unknown): boolean {
  if (error instanceof Error && error.name === 'AbortError') return true;
  throw error;
}

/** The member's like of one item. `toggleLike` answers false when the change was undone. */
export function useContentLikeState(contentType: EngagementContentType, contentId: string, baseCount = 0) {
  const shadow = useContentShadow(getContentShadowKey(contentType, contentId));
  const isHeld = useLikeStore((store) => store.isLiked(contentType, contentId));
  useLoadedLikes();

  return {
    isLiked: shadow?.isLiked ?? isHeld,
    likeCount: applyShadowDelta(baseCount, shadow, 'likeCountDelta'),
    toggleLike: useCallback(
      () => useLikeStore.getState().toggleLike({ contentType, contentId }).catch(allowSuperseded),
      [contentType, contentId],
    ),
  };
}

/** The member's repost of one item. `toggleRepost` answers false when the change was undone. */
export function useContentRepostState(
  originalContentType: EngagementContentType,
  originalContentId: string,
  baseCount = 0,
) {
  const shadow = useContentShadow(getContentShadowKey(originalContentType, originalContentId));
  const isHeld = useRepostStore((store) => store.isReposted(originalContentType, originalContentId));
  useLoadedReposts();

  return {
    isReposted: shadow?.isReposted ?? isHeld,
    repostCount: applyShadowDelta(baseCount, shadow, 'repostCountDelta'),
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
