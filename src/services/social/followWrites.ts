import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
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

function logFollowAction(action: 'follow' | 'unfollow', { subjectType, subjectKey }: FollowIdentity): void {
  logFeatureEvent({
    feature: 'follow',
    event: 'action',
    level: 'warn',
    data: { action, subjectType, subjectKey },
  });
}

/** Following again answers the follow that exists, with its own id and time. */
export async function followSubject(input: FollowInput): Promise<BackendResult<FollowItem>> {
  const write = await beginWrite({ feature: 'follow', action: 'follow' });
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const userMessage = getFollowFailureMessage(input.subjectType);
  if (input.subjectType === 'user' && !isUuid(input.subjectKey)) {
    return fail.invalid('invalid_user_subject_key', { recoverable: false, userMessage });
  }

  const { data, error } = await client
    .from('user_follows')
    .upsert(
      {
        user_id: userId,
        subject_type: input.subjectType,
        subject_key: input.subjectKey,
        display_name: input.displayName,
        avatar_url: input.avatarUrl ?? null,
      },
      { onConflict: 'user_id,subject_type,subject_key' },
    )
    .select()
    .single();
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
}

export async function unfollowSubject(subject: FollowIdentity): Promise<BackendResult<{ removed: boolean }>> {
  const write = await beginWrite({ feature: 'follow', action: 'unfollow' });
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const { count, error } = await client
    .from('user_follows')
    .delete({ count: 'exact' })
    .eq('user_id', userId)
    .in('subject_type', followSubjectTypeAliases(subject.subjectType))
    .eq('subject_key', subject.subjectKey);
  if (!account.isCurrent()) return fail.accountChanged();
  if (error)
    return fail.fromDatabase(error, {
      sourceStatus: 'fallback',
      userMessage: getFollowFailureMessage(subject.subjectType),
    });

  if (count) logFollowAction('unfollow', subject);
  return createBackendSuccess({ removed: Boolean(count) });
}
