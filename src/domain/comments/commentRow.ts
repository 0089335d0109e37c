import { trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { isOneOf, readNumber, readRecord } from '@/core/values/read';

import { type Comment, COMMENT_CONTENT_TYPES } from './comment';

export function mapCommentRow(value: unknown): Comment | null {
  const row = readRecord(value);
  const [id, userId, contentId] = [row.id, row.user_id, row.content_id].map(trimToNull);
  const contentType = row.content_type;
  if (!id || !userId || !contentId || !isOneOf(contentType, COMMENT_CONTENT_TYPES)) return null;

  const body = typeof row.body === 'string' ? row.body : '';
  const mediaUrl = trimToNull(row.media_url);
  const mediaType = row.media_type === 'image' || row.media_type === 'gif' ? row.media_type : null;
  if (!body && !mediaUrl && !mediaType) return null;

  return {
    id,
    userId,
    contentType,
    contentId,
    parentCommentId: trimToNull(row.parent_comment_id),
    body,
    mediaUrl,
    mediaType,
    mediaWidth: readNumber(row.media_width),
    mediaHeight: readNumber(row.media_height),
    createdAt: trimToNull(row.created_at) ?? nowIso(),
    updatedAt: trimToNull(row.updated_at),
    deletedAt: trimToNull(row.deleted_at),
    clientMutationId: trimToNull(row.client_mutation_id),
  };
}
