import type { Tables } from '@/core/backend/database.generated';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { isOneOf } from '@/core/values/read';
import { type ContentLike, ENGAGEMENT_CONTENT_TYPES, type LikeTarget } from '@/domain/social/engagement';

import { beginSocialWrite } from '../writeChecks';

const COLUMNS = 'id, user_id, content_type, content_id, created_at';
const DISABLED = 'outcomes.likesDisabled';

function mapLikeRow(row: Tables<'content_likes'>): ContentLike | null {
  if (!isOneOf(row.content_type, ENGAGEMENT_CONTENT_TYPES)) return null;
  return {
    id: row.id,
    userId: row.user_id,
    contentType: row.content_type,
    contentId: row.content_id,
    createdAt: row.created_at,
  };
}

function identify(userId: string, { contentType, contentId }: LikeTarget) {
  return { user_id: userId, content_type: contentType, content_id: contentId };
}

/** Liking an item again is not an error. It returns the existing like. */
export const likeContent = neverThrowing(
  { feature: 'like', message: 'like_write_failed', source: 'likeService.likeContent' },
  async (target: LikeTarget): Promise<BackendResult<ContentLike>> => {
    const write = await beginSocialWrite({ feature: 'like', action: 'likeContent' }, DISABLED);
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const row = identify(userId, target);
    const inserted = await client.from('content_likes').insert(row).select(COLUMNS).maybeSingle();
    const { data, error } = isUniqueViolation(inserted.error)
      ? await client.from('content_likes').select(COLUMNS).match(row).maybeSingle()
      : inserted;
    if (error) return fail.fromDatabase(error, { userMessage: 'outcomes.likeFailed' });

    const like = data && mapLikeRow(data);
    return like
      ? createBackendSuccess(like)
      : fail.withCode('SUPABASE_ERROR', 'like_row_missing_after_write');
  },
);

export const unlikeContent = neverThrowing(
  { feature: 'like', message: 'unlike_write_failed', source: 'likeService.unlikeContent' },
  async (target: LikeTarget): Promise<BackendResult<{ removed: true }>> => {
    const write = await beginSocialWrite({ feature: 'like', action: 'unlikeContent' }, DISABLED);
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const { error } = await client.from('content_likes').delete().match(identify(userId, target));
    if (error) return fail.fromDatabase(error, { userMessage: 'outcomes.unlikeFailed' });
    return createBackendSuccess({ removed: true });
  },
);

export const fetchLikedContentIds = neverThrowing(
  { feature: 'like', message: 'fetch_likes_failed', source: 'likeService.fetchLikedContentIds' },
  async (): Promise<BackendResult<ContentLike[]>> => {
    const read = await beginMemberRead({ feature: 'like', action: 'fetchLikedContentIds' });
    if (!read.ok) return read;

    const { client, userId, fail } = read.data;
    const { data, error } = await readWholeList((from, to) =>
      client
        .from('content_likes')
        .select(COLUMNS)
        .eq('user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to),
    );
    return error
      ? fail.fromDatabase(error)
      : createBackendSuccess(data.flatMap((row) => mapLikeRow(row) ?? []));
  },
);
