import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead, beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { getOrFetch, invalidateCache } from '@/core/cache/appDataCache';
import { SECOND_MS } from '@/core/time/durations';
import {
  dismissalKey,
  type DismissalTarget,
  type DismissReason,
} from '@/domain/social/suggestions/dismissal';

const SUGGESTION_DISMISSALS_SHARED_TTL_MS = 30 * SECOND_MS;
const OWNER_CHANGED = 'suggestion_owner_changed_or_recovering';

const cachePrefix = (userId: string) => `user:${userId}:suggestion-dismissals:v2:`;

async function readDismissedSuggestionKeys({
  client,
  userId,
  account,
  fail,
}: MemberOperation): Promise<BackendResult<string[]>> {
  const { data, error } = await readWholeList((from, to) =>
    client
      .from('suggestion_dismissals')
      .select('subjectType:subject_type, subjectKey:subject_key')
      .eq('user_id', userId)
      .order('subject_type')
      .order('subject_key')
      .range(from, to),
  );
  if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  return createBackendSuccess(data.map(dismissalKey));
}

export const fetchDismissedSuggestionKeys = neverThrowing(
  { feature: 'suggestions', message: 'suggestion_dismissals_read_failed' },
  async (expectedUserId?: string): Promise<BackendResult<Set<string>>> => {
    const read = await beginMemberRead({ feature: 'suggestions', action: 'fetchDismissals', expectedUserId });
    if (!read.ok) return read;

    const { userId, account } = read.data;
    const { data: result } = await getOrFetch(
      `${cachePrefix(userId)}${account.generation}`,
      () => readDismissedSuggestionKeys(read.data),
      {
        ttlMs: SUGGESTION_DISMISSALS_SHARED_TTL_MS,
        staleTtlMs: SUGGESTION_DISMISSALS_SHARED_TTL_MS,
        shouldCache: ({ ok }) => ok,
      },
    );
    return result.ok ? createBackendSuccess(new Set(result.data)) : result;
  },
);

export const dismissSuggestion = neverThrowing(
  { feature: 'suggestions', message: 'suggestion_dismiss_failed' },
  async (
    { subjectType, subjectKey, reason }: DismissalTarget & { reason: DismissReason },
    expectedUserId?: string,
  ): Promise<BackendResult<{ dismissed: true }>> => {
    const write = await beginWrite({ feature: 'suggestions', action: 'dismiss', expectedUserId });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const { data, error } = await client
      .from('suggestion_dismissals')
      .upsert(
        { user_id: userId, subject_type: subjectType, subject_key: subjectKey, reason },
        { onConflict: 'user_id,subject_type,subject_key' },
      )
      .select('subject_key')
      .maybeSingle();
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    invalidateCache(cachePrefix(userId));
    if (!account.isCurrent()) return fail.accountChanged(OWNER_CHANGED);
    return data?.subject_key === subjectKey
      ? createBackendSuccess({ dismissed: true })
      : fail.withCode('SUPABASE_ERROR', 'suggestion_dismissal_receipt_unconfirmed', {
          sourceStatus: 'fallback',
        });
  },
);

export const resetDismissedSuggestions = neverThrowing(
  { feature: 'suggestions', message: 'suggestion_dismissals_reset_failed' },
  async (expectedUserId?: string): Promise<BackendResult<{ reset: true }>> => {
    const write = await beginWrite({ feature: 'suggestions', action: 'resetDismissals', expectedUserId });
    if (!write.ok) return write;

    const { client, userId, fail } = write.data;
    const { error } = await client.from('suggestion_dismissals').delete().eq('user_id', userId);
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    invalidateCache(cachePrefix(userId));
    const remaining = await readDismissedSuggestionKeys(write.data);
    if (!remaining.ok) return remaining;
    return remaining.data.length === 0
      ? createBackendSuccess({ reset: true })
      : fail.withCode('SUPABASE_ERROR', 'suggestion_reset_receipt_unconfirmed', { sourceStatus: 'fallback' });
  },
);
