import { realtimeCommentsChannel } from '@/core/realtime/channelNames';
import { type ChannelDefinition, createSharedChannels } from '@/core/realtime/sharedChannels';
import { trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import type { Comment, CommentTarget } from '@/domain/comments/comment';
import { mapCommentRow } from '@/domain/comments/commentRow';

import { enrichArrivedComment } from './commentAuthors';

type News = { arrived: Comment } | { removedId: string } | { reactedToId: string };

const join = createSharedChannels<News>();

/** One channel for the whole conversation, so that new comments don't need further channels. */
function describeChannel({ contentType, contentId }: CommentTarget): ChannelDefinition<News> {
  const everyChange = { event: '*', schema: 'public', filter: `content_id=eq.${contentId}` } as const;
  return {
    name: realtimeCommentsChannel(contentType, contentId),
    bind(channel, deliver) {
      channel.on('postgres_changes', { ...everyChange, table: 'content_comments' }, (change) => {
        const removedId = change.eventType === 'DELETE' && trimToNull(change.old.id);
        if (removedId) return deliver({ removedId });
        const comment = mapCommentRow(change.new);
        if (comment?.contentType !== contentType || comment.deletedAt) return;
        void enrichArrivedComment(comment).then((arrived) => deliver({ arrived }));
      });
      channel.on('postgres_changes', { ...everyChange, table: 'content_comment_reactions' }, (change) => {
        const row = readRecord(change.eventType === 'DELETE' ? change.old : change.new);
        const reactedToId = trimToNull(row.comment_id);
        if (reactedToId) deliver({ reactedToId });
      });
    },
  };
}

/**
 * `onListening` is called each time the channel connects. Reload then, because earlier changes may have been missed.
 */
function listen(target: CommentTarget, onNews: (news: News) => void, onListening?: () => void): () => void {
  return join(describeChannel(target), onNews, (status) => {
    if (status === 'SUBSCRIBED') onListening?.();
  });
}

type CommentListener = {
  /** The comment is new, or its photo has passed review. */
  onComment: (comment: Comment) => void;
  onRemoval: (commentId: string) => void;
};

export function subscribeToComments(
  target: CommentTarget,
  { onComment, onRemoval }: CommentListener,
  onListening?: () => void,
): () => void {
  return listen(
    target,
    (news) => {
      if ('arrived' in news) onComment(news.arrived);
      if ('removedId' in news) onRemoval(news.removedId);
    },
    onListening,
  );
}

type ReactionListener = {
  onReaction: (commentId: string) => void;
  /** The comment is new and has no reactions yet, or its photo has passed review. */
  onNewComment: (commentId: string) => void;
  onListening: () => void;
};

export function subscribeToCommentReactions(
  target: CommentTarget,
  { onReaction, onNewComment, onListening }: ReactionListener,
): () => void {
  return listen(
    target,
    (news) => {
      if ('arrived' in news) onNewComment(news.arrived.id);
      if ('reactedToId' in news) onReaction(news.reactedToId);
    },
    onListening,
  );
}
