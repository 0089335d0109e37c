import type { Tables } from '@/core/backend/database.generated';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { isOneOf } from '@/core/values/read';
import { type ContentRepost, ENGAGEMENT_CONTENT_TYPES, type RepostTarget } from '@/domain/social/engagement';

import { beginSocialWrite } from '../writeChecks';

const COLUMNS = 'id, user_id, original_content_type, original_content_id, commentary, created_at';
const DISABLED = 'outcomes.repostsDisabled';

function mapRepostRow(row: Tables<'content_reposts'>): ContentRepost | null {
  if (!isOneOf(row.original_content_type, ENGAGEMENT_CONTENT_TYPES)) return null;
  return {
    id: row.id,
    userId: row.user_id,
    originalContentType: row.original_content_type,
    originalContentId: row.original_content_id,
    commentary: row.commentary ?? undefined,
    createdAt: row.created_at,
  };
}

function contentColumns({ originalContentType, originalContentId }: RepostTarget) {
  return { original_content_type: originalContentType, original_content_id: originalContentId };
}

/** Reposting an item again returns the existing repost and keeps its commentary. */
export const repostContent = neverThrowing(
  { feature: 'repost', message: 'repost_write_failed', source: 'repostService.repostContent' },
  async (target: RepostTarget): Promise<BackendResult<ContentRepost>> => {
    const write = await beginSocialWrite({ feature: 'repost', action: 'repostContent' }, DISABLED);
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const row = { user_id: userId, ...contentColumns(target) };
    const inserted = await client
      .from('content_reposts')
      .insert({ ...row, commentary: target.commentary ?? null })
      .select(COLUMNS)
      .maybeSingle();
    const { data, error } = isUniqueViolation(inserted.error)
      ? await client.from('content_reposts').select(COLUMNS).match(row).maybeSingle()
      : inserted;
    if (error) return fail.fromDatabase(error, { userMessage: 'outcomes.repostFailed' });

    const repost = data && mapRepostRow(data);
    return repost
      ? createBackendSuccess(repost)
      : fail.withCode('SUPABASE_ERROR', 'repost_row_missing_after_write');
  },
);

export const unrepostContent = neverThrowing(
  { feature: 'repost', message: 'unrepost_write_failed', source: 'repostService.unrepostContent' },
  async (target: RepostTarget): Promise<BackendResult<{ removed: true }>> => {
    const write = await beginSocialWrite({ feature: 'repost', action: 'unrepostContent' }, DISABLED);
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const { error } = await client
      .from('content_reposts')
      .delete()
      .eq('user_id', userId)
      .match(contentColumns(target));
    if (error)
      return fail.fromDatabase(error, {
        userMessage: 'outcomes.repostNotRemoved',
      });
    return createBackendSuccess({ removed: true });
  },
);

export const fetchRepostedContentIds = neverThrowing(
  { feature: 'repost', message: 'fetch_reposts_failed', source: 'repostService.fetchRepostedContentIds' },
  async (): Promise<BackendResult<ContentRepost[]>> => {
    const read = await beginMemberRead({ feature: 'repost', action: 'fetchRepostedContentIds' });
    if (!read.ok) return read;

    const { client, fail, userId } = read.data;
    const { data, error } = await readWholeList((from, to) =>
      client
        .from('content_reposts')
        .select(COLUMNS)
        .eq('user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to),
    );
    return error
      ? fail.fromDatabase(error)
      : createBackendSuccess(data.flatMap((row) => mapRepostRow(row) ?? []));
  },
);
