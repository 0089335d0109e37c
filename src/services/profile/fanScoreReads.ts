import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingTableError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isCurrentSessionOwner } from '@/core/session/account';
import {
  type FanScoreHistoryEntry,
  mapBadgeAwardRow,
  mapFanScoreTotalsToFanPulse,
} from '@/domain/profile/fanScore';
import type { BadgeAward, FanPulse } from '@/domain/profile/profile';

const HISTORY_LENGTH = 20;

const fail = createFailures({ feature: 'profile', action: 'fanScore' });

export async function fetchFanScoreTotalsForUser(userId: string): Promise<BackendResult<FanPulse | null>> {
  const answer = await getSupabaseSafe()
    ?.from('fan_score_totals')
    .select()
    .eq('user_id', userId)
    .maybeSingle();
  if (!answer || isMissingTableError(answer.error)) return createBackendSuccess(null, 'fallback');
  if (answer.error)
    return fail.fromDatabase(answer.error, {
      sourceStatus: 'fallback',
      unreachable: 'fan_score_totals_read_failed',
    });
  return createBackendSuccess(answer.data && mapFanScoreTotalsToFanPulse(answer.data));
}

export async function fetchUserBadgeAwardsForUser(userId: string): Promise<BackendResult<BadgeAward[]>> {
  const answer = await getSupabaseSafe()
    ?.from('user_badge_awards')
    .select('badge_id, awarded_at, progress_snapshot')
    .eq('user_id', userId)
    .order('awarded_at', { ascending: false });
  if (!answer || isMissingTableError(answer.error)) return createBackendSuccess([], 'fallback');
  if (answer.error)
    return fail.fromDatabase(answer.error, {
      sourceStatus: 'fallback',
      unreachable: 'user_badge_awards_read_failed',
    });
  return createBackendSuccess(answer.data.flatMap((row) => mapBadgeAwardRow(row) ?? []));
}

export async function fetchOwnFanScoreHistory(
  userId: string,
): Promise<BackendResult<FanScoreHistoryEntry[]>> {
  if (!isCurrentSessionOwner(userId))
    return fail.withCode('AUTH_REQUIRED', 'fan_score_history_owner_required');
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('FEATURE_UNAVAILABLE', 'fan_score_history_unavailable');

  const { data, error } = await client
    .from('fan_score_ledger')
    .select('id, action:action_type, points, createdAt:created_at, metadata')
    .eq('user_id', userId)
    .order('created_at', { ascending: false })
    .order('id', { ascending: false })
    .limit(HISTORY_LENGTH);

  if (!isCurrentSessionOwner(userId))
    return fail.withCode('AUTH_REQUIRED', 'fan_score_history_owner_changed');
  if (error) return fail.fromDatabase(error, { message: 'fan_score_history_read_failed' });
  return createBackendSuccess(data);
}
