import { type ReactElement, useRef, useState } from 'react';
import { FlatList, type NativeScrollEvent, StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { afterLayout } from '@design/layout/afterLayout';
import { Announcement } from '@design/states/Announcement';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { Comment } from '@/domain/comments/comment';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import { resolveReplyPreview } from '@/domain/comments/replyPreview';
import { localizeMemberName } from '@/domain/profile/displayNames';
import type { CommentThread } from '@/hooks/comments/useCommentThread';
import { useLatestArrival } from '@/hooks/reads/useLatestArrival';

import { CommentItem } from './CommentItem';

const NEAR_END_POINTS = 120;
/** Draws a whole page in the first render, so that the list can open at its end. */
const FIRST_DRAWN_ROWS = 50;

const CLOSED_REASONS: Record<string, 'comments.archived' | 'comments.sendFailure.access' | undefined> = {
  archived: 'comments.archived',
  room_missing: 'comments.sendFailure.access',
  access_denied: 'comments.sendFailure.access',
};

const keyOf = (comment: Comment) =>
  comment.clientMutationId ? `${comment.userId}:${comment.clientMutationId}` : comment.id;

type CommentListProps = {
  thread: CommentThread;
  emptyTitle: string;
  emptyBody?: string;
  emptyAccessory?: ReactElement;
  /** Without a header, the list opens at its end, like a chat. */
  header?: ReactElement;
  /** Shows photos as thumbnails beside the text, for a list that is lower than a photo. */
  isCompact?: boolean;
};

export function CommentList({
  thread,
  emptyTitle,
  emptyBody,
  emptyAccessory,
  header,
  isCompact,
}: CommentListProps) {
  const { t } = useAppTranslation();
  const list = useRef<FlatList<Comment>>(null);
  const isAtEnd = useRef(!header);
  const offset = useRef(0);
  const viewHeight = useRef(0);
  const drawn = useRef<{ height: number; first?: string }>({ height: 0 });
  const [hasReadBack, setHasReadBack] = useState(false);
  const { comments, error } = thread;
  const newestOfOthers = comments.findLast(({ userId }) => userId !== thread.viewerId);
  const arrival = useLatestArrival(newestOfOthers && { ...newestOfOthers, at: newestOfOthers.createdAt });
  const closedKey = error ? CLOSED_REASONS[error] : undefined;

  function trackPosition({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
    offset.current = contentOffset.y;
    // When a phone is turned, a browser scrolls before `onLayout` has moved the list to its end. The reader didn't
    // leave the end then.
    const isResized = layoutMeasurement.height !== viewHeight.current;
    viewHeight.current = layoutMeasurement.height;
    if (isResized && isAtEnd.current) return;
    isAtEnd.current = contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END_POINTS;
  }

  const scrollTo = (y: number) =>
    afterLayout(() => list.current?.scrollToOffset({ offset: y, animated: false }));

  function followConversation(_width: number, height: number) {
    const [first] = comments;
    if (!first) return;
    const before = drawn.current;
    drawn.current = { height, first: keyOf(first) };
    // If the reader loaded earlier comments, keep the reader's place. Comments that load by themselves must not scroll
    // the page, because the reader may still be reading the post above them.
    const hasEarlier = hasReadBack && comments.findIndex((comment) => keyOf(comment) === before.first) > 0;
    if (isAtEnd.current || comments.at(-1)?.delivery === 'sending') scrollTo(height);
    else if (hasEarlier) scrollTo(offset.current + height - before.height);
  }

  function renderComment({ item }: { item: Comment }) {
    const reply = resolveReplyPreview(comments, item.parentCommentId);
    return (
      <CommentItem
        comment={item}
        replyAuthor={reply?.authorLabel}
        replyText={reply?.bodyPreview}
        reactions={thread.reactionsByCommentId[item.id]}
        isOwn={item.userId === thread.viewerId}
        canWrite={thread.canWrite}
        isCompact={isCompact}
        actions={thread.actions}
      />
    );
  }

  const empty = thread.isLoading ? (
    <LoadingState variant="spinner" />
  ) : (
    <View>
      <EmptyState title={emptyTitle} body={emptyBody} style={styles.empty} />
      {emptyAccessory}
    </View>
  );

  return (
    <>
      <FlatList
        ref={list}
        // Make a read-only list focusable, so that the arrow keys scroll it.
        tabIndex={thread.canWrite ? undefined : 0}
        data={comments}
        keyExtractor={keyOf}
        renderItem={renderComment}
        // Draw all rows at once after loading earlier comments. Rows without a height yet would shift the
        // reader's place.
        initialNumToRender={hasReadBack ? comments.length : FIRST_DRAWN_ROWS}
        onScroll={({ nativeEvent }) => trackPosition(nativeEvent)}
        onContentSizeChange={followConversation}
        // Keep the newest comments visible when the keyboard opens.
        onLayout={() => isAtEnd.current && scrollTo(drawn.current.height)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        ListEmptyComponent={error ? null : empty}
        ListHeaderComponent={
          <>
            {header}
            {thread.hasOlder && (
              <GhostButton
                label={t('comments.showEarlier')}
                disabled={thread.isLoadingOlder}
                onPress={() => {
                  setHasReadBack(true);
                  void thread.loadOlder();
                }}
              />
            )}
          </>
        }
        ListFooterComponent={
          <InlineError
            message={error && t(closedKey ?? 'comments.loadFailed')}
            onRetry={closedKey ? undefined : () => void thread.refresh()}
            style={styles.error}
          />
        }
      />
      <Announcement
        id={arrival?.id}
        text={
          arrival &&
          `${localizeMemberName(resolveCommentAuthorDisplayName(arrival.authorDisplayName, arrival.authorUsername), t)}: ${arrival.body}`
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 8 },
  empty: { paddingHorizontal: 16 },
  error: { margin: 16 },
});
