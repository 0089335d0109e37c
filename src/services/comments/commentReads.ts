import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { Comment, CommentTarget } from '@/domain/comments/comment';
import { mapCommentRow } from '@/domain/comments/commentRow';

import { enrichCommentsWithAuthors } from './commentAuthors';
import { classifyCommentBackendError, preflightSocialRoomAccess } from './commentFailures';

export const COMMENT_COLUMNS =
  'id, user_id, content_type, content_id, parent_comment_id, body, media_url, media_type, media_width, media_height, created_at, updated_at, deleted_at, client_mutation_id';

export type CommentQuery = CommentTarget & {
  limit: number;
  before?: string;
  since?: string;
};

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
