import { t } from '@i18n/i18n';

import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import {
  DEFAULT_NOTIFICATION_LEVEL,
  type EntityFollow,
  mapEntityFollowRow,
} from '@/domain/social/entityFollow';

const COLUMNS = 'id, public_entity_id, notification_level, created_at';
const OWNER_CHANGED = 'entity_follow_owner_changed';

const writeFailure = () => ({ sourceStatus: 'fallback', userMessage: t('follow.updateFailed') }) as const;

/** Newest first. */
export async function fetchEntityFollows(expectedUserId?: string): Promise<BackendResult<EntityFollow[]>> {
  const read = await beginMemberRead({ feature: 'entityFollow', action: 'fetch', expectedUserId });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const { data, error } = await client
    .from('entity_follows')
    .select(COLUMNS)
    .eq('follower_user_id', userId)
    .order('created_at', { ascending: false });
  if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  return createBackendSuccess(data.map(mapEntityFollowRow));
}

/** For an entity that is followed already, this sets the level. */
export async function followPublicEntity(
  entityId: string,
  level = DEFAULT_NOTIFICATION_LEVEL,
  expectedUserId?: string,
): Promise<BackendResult<EntityFollow>> {
  const write = await beginWrite({ feature: 'entityFollow', action: 'follow', expectedUserId });
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const { data, error } = await client
    .from('entity_follows')
    .upsert(
      { follower_user_id: userId, public_entity_id: entityId, notification_level: level },
      { onConflict: 'follower_user_id,public_entity_id' },
    )
    .select(COLUMNS)
    .single();
  if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
  if (error) return fail.fromDatabase(error, writeFailure());
  return createBackendSuccess(mapEntityFollowRow(data));
}

export async function unfollowPublicEntity(
  entityId: string,
  expectedUserId?: string,
): Promise<BackendResult<{ removed: true }>> {
  const write = await beginWrite({ feature: 'entityFollow', action: 'unfollow', expectedUserId });
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const { count, error } = await client
    .from('entity_follows')
    .delete({ count: 'exact' })
    .eq('follower_user_id', userId)
    .eq('public_entity_id', entityId);
  if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
  if (error) return fail.fromDatabase(error, writeFailure());
  if (!count) return fail.withCode('SUPABASE_ERROR', 'entity_unfollow_receipt_unavailable', writeFailure());
  return createBackendSuccess({ removed: true });
}
