import { t } from '@i18n/i18n';

import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { readWholeList } from '@/core/backend/wholeList';
import {
  DEFAULT_NOTIFICATION_LEVEL,
  type EntityFollow,
  mapEntityFollowRow,
  type NotificationLevel,
} from '@/domain/social/entityFollow';

import { beginFollowWrite } from './writeChecks';

const COLUMNS = 'id, public_entity_id, notification_level, created_at';
const OWNER_CHANGED = 'entity_follow_owner_changed';

export function getEntityFollowFailureMessage(): string {
  return t('follow.updateFailed');
}

const writeFailure = () =>
  ({ sourceStatus: 'fallback', userMessage: getEntityFollowFailureMessage }) as const;

export const fetchEntityFollows = neverThrowing(
  { feature: 'entityFollow', message: 'entity_follow_read_failed' },
  async (expectedUserId?: string): Promise<BackendResult<EntityFollow[]>> => {
    const read = await beginMemberRead({ feature: 'entityFollow', action: 'fetch', expectedUserId });
    if (!read.ok) return read;

    const { client, userId, account, fail } = read.data;
    const { data, error } = await readWholeList((from, to) =>
      client
        .from('entity_follows')
        .select(COLUMNS)
        .eq('follower_user_id', userId)
        .order('created_at', { ascending: false })
        .order('id')
        .range(from, to),
    );
    if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
    return createBackendSuccess(data.map(mapEntityFollowRow));
  },
);

export const followPublicEntity = neverThrowing(
  { feature: 'entityFollow', message: 'entity_follow_write_failed' },
  async (
    entityId: string,
    level: NotificationLevel = DEFAULT_NOTIFICATION_LEVEL,
    expectedUserId?: string,
  ): Promise<BackendResult<EntityFollow>> => {
    const write = await beginFollowWrite({ feature: 'entityFollow', action: 'follow', expectedUserId });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const { data, error } = await withTransientRetry(() =>
      client
        .from('entity_follows')
        .upsert(
          { follower_user_id: userId, public_entity_id: entityId, notification_level: level },
          { onConflict: 'follower_user_id,public_entity_id' },
        )
        .select(COLUMNS)
        .maybeSingle(),
    );
    if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
    if (error) return fail.fromDatabase(error, writeFailure());
    if (data?.public_entity_id !== entityId || data.notification_level !== level)
      return fail.withCode('SUPABASE_ERROR', 'entity_follow_row_missing_after_write', writeFailure());
    return createBackendSuccess(mapEntityFollowRow(data));
  },
);

/** The error's message if there was no follow to remove, for example because another device has removed it. */
export const UNFOLLOWED_NOTHING = 'entity_unfollow_receipt_unavailable';

export const unfollowPublicEntity = neverThrowing(
  { feature: 'entityFollow', message: 'entity_unfollow_write_failed' },
  async (entityId: string, expectedUserId?: string): Promise<BackendResult<{ removed: true }>> => {
    const write = await beginFollowWrite({ feature: 'entityFollow', action: 'unfollow', expectedUserId });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const { count, error } = await withTransientRetry(() =>
      client
        .from('entity_follows')
        .delete({ count: 'exact' })
        .eq('follower_user_id', userId)
        .eq('public_entity_id', entityId),
    );
    if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
    if (error) return fail.fromDatabase(error, writeFailure());
    if (!count) return fail.withCode('SUPABASE_ERROR', UNFOLLOWED_NOTHING, writeFailure());
    return createBackendSuccess({ removed: true });
  },
);
