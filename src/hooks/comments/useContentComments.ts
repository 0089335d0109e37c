import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useMemo, useRef } from 'react';

import { isSupabaseConfigured } from '@/core/backend/client';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { hasRealBackendSession } from '@/core/session/authSession';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { type CommentContentType, type CommentDraft, getCommentKey } from '@/domain/comments/comment';
import { selectCommentsForContent } from '@/domain/comments/commentList';
import type { CommentSendFailure } from '@/domain/comments/sendFailure';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useRemoteFeatureFlag } from '@/hooks/shell/useRemoteFeatureFlag';
import { subscribeToComments } from '@/services/comments/commentFeed';
import { useCommentStore } from '@/stores/comments/useCommentStore';

export function useContentComments(contentType: CommentContentType, contentId: string) {
  const target = useMemo(() => ({ contentType, contentId }), [contentType, contentId]);
  const viewerId = useSessionOwnerId();
  const isMember = useAuthSessionStore(({ session }) => hasRealBackendSession(session));
  const isLive = useRemoteFeatureFlag('realtime_comments', true);
  const isInView = useIsFocused();
  const enabled = isSupabaseConfigured() && isUuid(contentId);

  const allComments = useCommentStore((store) => store.comments);
  const status = useCommentStore((store) => store.statusByKey[getCommentKey(target)]);
  const hydrated = useCommentStore((store) => store.hydrated);
  const comments = useMemo(() => selectCommentsForContent(allComments, target), [allComments, target]);

  const readBackIn = useRef<typeof target>(undefined);
  const refresh = useCallback(async () => {
    if (enabled)
      await useCommentStore
        .getState()
        .refreshComments(target, { includeOlderPages: readBackIn.current === target });
  }, [enabled, target]);
  const loadOlder = useCallback(() => {
    readBackIn.current = target;
    return useCommentStore.getState().loadOlderComments(target);
  }, [target]);

  useEffect(() => {
    void (hydrated ? refresh() : useCommentStore.getState().loadComments());
  }, [hydrated, refresh, viewerId]);
  // Also reload on reconnection and each minute. Live updates don't report blocks or changed author names, and some
  // updates may get lost.
  useEffect(() => (isInView ? subscribeToRetryTimes(() => void refresh()) : undefined), [isInView, refresh]);

  useEffect(() => {
    if (!enabled || !isLive) return undefined;
    // Reload when the channel starts to listen, because a comment may have been posted just before.
    const { upsertRealtimeComment, dropRemovedComment } = useCommentStore.getState();
    return subscribeToComments(
      target,
      { onComment: upsertRealtimeComment, onRemoval: dropRemovedComment },
      () => void refresh(),
    );
  }, [enabled, isLive, target, refresh, viewerId]);

  return {
    target,
    viewerId,
    comments,
    commentCount: comments.length,
    isLoading:
      comments.length === 0 &&
      enabled &&
      (!status || Boolean(status.isRefreshing && status.hasOlder === undefined)),
    isRefreshing: status?.isRefreshing ?? false,
    hasOlder: status?.hasOlder ?? false,
    isLoadingOlder: status?.isLoadingOlder ?? false,
    error: status?.error ?? null,
    enabled,
    canWrite: enabled && isMember && isBackendWritesEnabled(),
    refresh,
    loadOlder,
    addComment: useCallback(
      (draft: CommentDraft, onFailure?: (failure: CommentSendFailure) => void) =>
        useCommentStore.getState().addComment({ ...draft, ...target }, onFailure),
      [target],
    ),
    deleteComment: useCommentStore((store) => store.deleteComment),
  };
}
