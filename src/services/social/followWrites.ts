import { neverThrowing } from '@/core/backend/neverThrowing';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isUuid } from '@/core/text/uuid';
import { getFollowFailureMessage } from '@/domain/social/followFailureCopy';
import type { FollowItem } from '@/domain/social/followItem';
import {
  type FollowIdentity,
  type FollowInput,
  followSubjectTypeAliases,
  mapFollowRow,
} from '@/domain/social/followList';

import { beginFollowWrite } from './writeChecks';

const COLUMNS = 'id, subject_type, subject_key, display_name, avatar_url, created_at';

function logFollowSubmit({ subjectType, subjectKey }: FollowIdentity, currentUserId: string): void {
  logFeatureEvent({ feature: 'follow', event: 'submit', data: { subjectType, subjectKey, currentUserId } });
}

function logFollowAction(action: 'follow' | 'unfollow', { subjectType, subjectKey }: FollowIdentity): void {
  logFeatureEvent({
    feature: 'follow',
    event: 'action',
    level: 'warn',
    data: { action, subjectType, subjectKey },
  });
}

export const followSubject = neverThrowing(
  { feature: 'follow', message: 'follow_write_failed' },
  async (input: FollowInput): Promise<BackendResult<FollowItem>> => {
    const write = await beginFollowWrite({ feature: 'follow', action: 'follow' });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const userMessage = () => getFollowFailureMessage(input.subjectType);
    logFollowSubmit(input, userId);
    if (input.subjectType === 'user' && !isUuid(input.subjectKey)) {
      return fail.invalid('invalid_user_subject_key', { recoverable: false, userMessage });
    }

    const row = {
      user_id: userId,
      subject_type: input.subjectType,
      subject_key: input.subjectKey,
      display_name: input.displayName,
      avatar_url: input.avatarUrl ?? null,
    };
    const { data, error } = await withTransientRetry(() =>
      client
        .from('user_follows')
        .upsert(row, { onConflict: 'user_id,subject_type,subject_key' })
        .select(COLUMNS)
        .single(),
    );
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback', userMessage });

    const item = mapFollowRow(data);
    if (!item)
      return fail.withCode('SUPABASE_ERROR', 'follow_row_missing_after_write', {
        sourceStatus: 'fallback',
        userMessage,
      });
    logFollowAction('follow', input);
    return createBackendSuccess(item);
  },
);

export const unfollowSubject = neverThrowing(
  { feature: 'follow', message: 'unfollow_write_failed' },
  async (subject: FollowIdentity): Promise<BackendResult<{ removed: boolean }>> => {
    const write = await beginFollowWrite({ feature: 'follow', action: 'unfollow' });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const failure = {
      sourceStatus: 'fallback',
      userMessage: () => getFollowFailureMessage(subject.subjectType),
    } as const;
    const follow = { user_id: userId, subject_key: subject.subjectKey };
    const storedTypes = followSubjectTypeAliases(subject.subjectType);

    const { count, error } = await withTransientRetry(() =>
      client.from('user_follows').delete({ count: 'exact' }).match(follow).in('subject_type', storedTypes),
    );
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error, failure);
    if (count) {
      logFollowAction('unfollow', subject);
      return createBackendSuccess({ removed: true });
    }

    // If row-level security refuses a delete, nothing is removed and there is no error.
    const left = await client
      .from('user_follows')
      .select('id')
      .match(follow)
      .in('subject_type', storedTypes)
      .limit(1);
    if (!account.isCurrent()) return fail.accountChanged();
    if (left.error) return fail.fromDatabase(left.error, failure);
    return left.data.length > 0
      ? fail.withCode('SUPABASE_ERROR', 'unfollow_not_applied', failure)
      : createBackendSuccess({ removed: false });
  },
);
