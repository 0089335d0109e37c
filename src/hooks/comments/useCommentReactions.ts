import { useCallback, useEffect, useMemo } from 'react';
import { useStore } from 'zustand';

import { isUuid } from '@/core/text/uuid';
import type { CommentTarget } from '@/domain/comments/comment';
import type { ReactionSummary } from '@/domain/comments/reactions';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { createReactionsLoader } from '@/stores/comments/reactionsLoader';

/** The reactions to the comments on screen, kept live. A guest sees none. */
export function useCommentReactions(
  target: CommentTarget,
  commentIds: readonly string[],
  viewerId: string | null,
) {
  // Each viewer has a loader of their own, which knows what they reacted with.
  const { loader } = useMemo(() => ({ viewerId, loader: createReactionsLoader(target) }), [target, viewerId]);
  const { reactions, hasError } = useStore(loader.store);

  const idList = commentIds.filter(isUuid).join(',');
  useEffect(() => (viewerId ? loader.listen() : undefined), [loader, viewerId]);
  useEffect(() => {
    if (viewerId && idList) loader.show(idList.split(','));
  }, [idList, loader, viewerId]);
  useRetryWhileFailed(hasError, loader.read);

  return {
    reactionsByCommentId: reactions,
    toggleReaction: useCallback(
      async (commentId: string, reaction: ReactionSummary) =>
        viewerId && isUuid(commentId) ? loader.toggle(commentId, reaction) : 'failed',
      [loader, viewerId],
    ),
  };
}
