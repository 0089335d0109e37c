import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useMemo } from 'react';
import { useStore } from 'zustand';

import { t } from '@i18n/i18n';

import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { isUuid } from '@/core/text/uuid';
import type { CommentTarget } from '@/domain/comments/comment';
import type { ReactionSummary } from '@/domain/comments/reactions';
import { createReactionsLoader } from '@/stores/comments/reactionsLoader';

export function useCommentReactions(
  target: CommentTarget,
  commentIds: readonly string[],
  viewerId: string | null,
) {
  // Create a new loader for each viewer, because it knows which reactions are the viewer's own.
  const { loader } = useMemo(() => ({ viewerId, loader: createReactionsLoader(target) }), [target, viewerId]);
  const reactions = useStore(loader.store, (state) => state.reactions);
  const isInView = useIsFocused();

  const idList = commentIds.filter(isUuid).join(',');
  useEffect(() => (viewerId ? loader.listen() : undefined), [loader, viewerId]);
  useEffect(() => {
    if (viewerId && idList) loader.show(idList.split(','));
  }, [idList, loader, viewerId]);
  // Also reload on reconnection and each minute. A block hides reactions without a live update, and some live updates
  // may get lost.
  useEffect(
    () => (isInView && viewerId ? subscribeToRetryTimes(loader.readAll) : undefined),
    [isInView, loader, viewerId],
  );

  return {
    reactionsByCommentId: reactions,
    toggleReaction: useCallback(
      async (commentId: string, reaction: ReactionSummary) =>
        viewerId && isUuid(commentId)
          ? loader.toggle(commentId, reaction)
          : { failure: t('comments.reactionFailed') },
      [loader, viewerId],
    ),
  };
}
