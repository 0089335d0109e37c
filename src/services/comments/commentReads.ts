import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { realtimeCommentsChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { trimToNull } from '@/core/text/trim';
import type { Comment, CommentTarget } from '@/domain/comments/comment';
import { resolveCommentAuthorDisplayName } from '@/domain/comments/commentAuthor';
import { mapCommentRow } from '@/domain/comments/commentRow';
import { fetchProfileAvatarSummariesByIds } from '@/services/profile/avatarSummaries';

import { classifyCommentBackendError, preflightSocialRoomAccess } from './commentFailures';

export const COMMENT_COLUMNS =
  'id, user_id, content_type, content_id, parent_comment_id, body, media_url, media_type, media_width, media_height, created_at, updated_at, deleted_at, client_mutation_id';

export type CommentQuery = CommentTarget & {
  limit: number;
  /** Pages back: only comments older than this instant. */
  before?: string;
  /** Reads no further back than this instant. */
  since?: string;
};

export async function enrichCommentsWithAuthors(comments: Comment[]): Promise<Comment[]> {
  return withAuthors(comments, await fetchProfileAvatarSummariesByIds(comments.map(({ userId }) => userId)));
}

/** Two who talk send one comment after the other. */
async function enrichArrivedComment(comment: Comment): Promise<Comment[]> {
  const { data } = await getOrFetch(`user:commentAuthor:${comment.userId}`, () =>
    fetchProfileAvatarSummariesByIds([comment.userId]),
  );
  return withAuthors([comment], data);
}

function withAuthors(
  comments: Comment[],
  authors: Awaited<ReturnType<typeof fetchProfileAvatarSummariesByIds>>,
): Comment[] {
  return comments.map((comment) => {
    const author = authors.get(comment.userId);
    if (!author) return comment;
    return {
      ...comment,
      authorDisplayName: resolveCommentAuthorDisplayName(author.displayName, author.username),
      authorUsername: author.username ?? null,
      authorAvatarUrl: author.avatarUrl ?? null,
      authorIsVerified: author.isVerified,
    };
  });
}

/** The newest comments of an item, listed oldest first. */
export const fetchComments = neverThrowing(
  { feature: 'comment', message: 'fetch_comments_failed', source: 'commentService.fetchComments' },
  async (query: CommentQuery): Promise<BackendResult<Comment[]>> => {
    const read = beginRead({ feature: 'comment', action: 'fetchComments' });
    if (!read.ok) return read;

    const objection = await preflightSocialRoomAccess(read.data, query);
    if (objection) return objection;

    const { client, fail } = read.data;
    let newest = client
      .from('content_comments')
      .select(COMMENT_COLUMNS)
      .match({ content_type: query.contentType, content_id: query.contentId })
      .is('deleted_at', null);
    if (query.before) newest = newest.lt('created_at', query.before);
    if (query.since) newest = newest.gte('created_at', query.since);
    const { data, error } = await newest.order('created_at', { ascending: false }).limit(query.limit);
    if (error) return classifyCommentBackendError(fail, error);

    const comments = data.flatMap((row) => mapCommentRow(row) ?? []).reverse();
    return createBackendSuccess(await enrichCommentsWithAuthors(comments));
  },
);

const subscribe = createSharedChannels<Comment | { removedId: string }>();

type CommentListener = {
  /** It is new, or its photo has passed review. */
  onComment: (comment: Comment) => void;
  onRemoval: (commentId: string) => void;
};

export function subscribeToComments(
  { contentType, contentId }: CommentTarget,
  { onComment, onRemoval }: CommentListener,
  onListening?: () => void,
) {
  const feed = {
    event: '*',
    schema: 'public',
    table: 'content_comments',
    filter: `content_id=eq.${contentId}`,
  } as const;
  return subscribe(
    {
      name: realtimeCommentsChannel(contentType, contentId),
      bind(channel, deliver) {
        channel.on('postgres_changes', feed, (change) => {
          const removedId = change.eventType === 'DELETE' && trimToNull(change.old.id);
          if (removedId) return deliver({ removedId });
          const comment = mapCommentRow(change.new);
          if (comment?.contentType !== contentType || comment.deletedAt) return;
          void enrichArrivedComment(comment).then((enriched) => enriched.forEach((row) => deliver(row)));
        });
      },
    },
    (change) => ('removedId' in change ? onRemoval(change.removedId) : onComment(change)),
    (status) => {
      if (status === 'SUBSCRIBED') onListening?.();
    },
  );
}
