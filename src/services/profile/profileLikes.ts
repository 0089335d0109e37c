import { featureFlags } from '@config/featureFlags';

import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isUuid } from '@/core/text/uuid';
import { readArray, readBoolean, readRecord } from '@/core/values/read';
import type { UnknownRecord } from '@/core/values/read';
import {
  type ProfileLikeMode,
  type ProfileLikeRequest,
  resolveProfileLikeRefusal,
} from '@/domain/profile/public/profileLikes';

const FEATURE = 'profile';
const UNAVAILABLE = { recoverable: false, userMessage: 'outcomes.likeNotAvailable' } as const;

function refuseUnavailable(action: string, targetUserId: string) {
  const fail = createFailures({ feature: FEATURE, action });
  if (!featureFlags.enableProfileLikes)
    return fail.withCode('FEATURE_UNAVAILABLE', 'profile_like_not_available', UNAVAILABLE);
  return isUuid(targetUserId)
    ? null
    : fail.invalid('profile_like_requires_uuid_target', { recoverable: false });
}

/** `like_profile` and `get_profile_like_state` return a single row. */
function readOnlyRow(data: unknown): UnknownRecord {
  const rows = readArray(data);
  return rows.length === 1 ? readRecord(rows[0]) : {};
}

export const sendProfileLike = neverThrowing(
  { feature: FEATURE, message: 'profile_like_failed' },
  async (request: ProfileLikeRequest): Promise<BackendResult<{ already: boolean }>> => {
    const { targetUserId } = request;
    const unavailable = refuseUnavailable('like', targetUserId);
    if (unavailable) return unavailable;

    const write = await beginWrite({ feature: FEATURE, action: 'like', kind: 'notification' });
    if (!write.ok) return write;

    const { client, account, userId, fail } = write.data;
    const refusal = resolveProfileLikeRefusal(userId, request);
    if (refusal) return fail.invalid(`profile_like_${refusal}`, { recoverable: false });

    const { data, error } = await withTransientRetry(() =>
      client.rpc('like_profile', { p_target_user_id: targetUserId }),
    );
    if (!account.isCurrent()) return fail.accountChanged('profile_like_session_changed');
    if (isMissingProcedureError(error))
      return fail.withCode('SCHEMA_UNAVAILABLE', 'profile_like_missing', { recoverable: false });
    if (error) return fail.fromDatabase(error, { unreachable: 'profile_like_failed' });

    const row = readOnlyRow(data);
    const already = readBoolean(row.already);
    return row.liked === true && already !== null
      ? createBackendSuccess({ already })
      : fail.withCode('SUPABASE_ERROR', 'profile_like_invalid_response');
  },
);

export const fetchProfileLikeMode = neverThrowing(
  { feature: FEATURE, message: 'profile_like_state_failed' },
  async (targetUserId: string): Promise<BackendResult<ProfileLikeMode>> => {
    const unavailable = refuseUnavailable('likeState', targetUserId);
    if (unavailable) return unavailable;

    const read = await beginMemberRead({ feature: FEATURE, action: 'likeState' });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client.rpc('get_profile_like_state', { p_target_user_id: targetUserId });
    if (!account.isCurrent()) return fail.accountChanged('profile_like_session_changed');
    if (error) return fail.fromDatabase(error, { unreachable: 'profile_like_state_failed' });

    const row = readOnlyRow(data);
    if (readBoolean(row.liked_by_viewer) === null || readBoolean(row.liked_viewer) === null)
      return fail.withCode('SUPABASE_ERROR', 'profile_like_state_invalid_response');
    if (row.liked_by_viewer) return createBackendSuccess('liked');
    return createBackendSuccess(row.liked_viewer ? 'like_back' : 'like');
  },
);
