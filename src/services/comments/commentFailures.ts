import type { TranslationKey } from '@i18n/translationKey';

import { isMissingProcedureError, isNetworkError, isPermissionError } from '@/core/backend/databaseErrors';
import type { Failures } from '@/core/backend/failures';
import type { Operation } from '@/core/backend/operation';
import type { CommentTarget } from '@/domain/comments/comment';
import { REPLY_TARGET_REFUSAL } from '@/domain/comments/sendFailure';
import { CHAT_POLICY_BLOCKED_MESSAGE, isChatPolicyBlockedError } from '@/domain/messages/chatPolicy';

const final = (userMessage?: TranslationKey) => ({ recoverable: false, userMessage });

const accessDenied = (fail: Failures) =>
  fail.withCode('RLS_DENIED', 'access_denied', final('outcomes.conversationNoAccess'));

export function classifyCommentBackendError(fail: Failures, error: { message: string }) {
  if (isChatPolicyBlockedError(error))
    return fail.invalid('blocked_by_policy', final(CHAT_POLICY_BLOCKED_MESSAGE));
  if (isPermissionError(error)) return accessDenied(fail);
  if (REPLY_TARGET_REFUSAL.test(error.message)) {
    return fail.invalid(error.message, final('outcomes.replyTargetGone'));
  }
  return isNetworkError(error)
    ? fail.withCode('NETWORK_ERROR', 'offline', { recoverable: true, cause: error })
    : fail.withCode('SUPABASE_ERROR', 'transient_backend', { recoverable: true, cause: error });
}

/**
 * Without this check, a room that the member may not enter would look empty, because row-level security returns no
 * rows.
 */
export async function preflightSocialRoomAccess({ client, fail }: Operation, target: CommentTarget) {
  if (target.contentType !== 'social_room') return null;

  const { data, error } = await client.rpc('resolve_social_room_access', { p_room_id: target.contentId });
  if (error) return isMissingProcedureError(error) ? null : classifyCommentBackendError(fail, error);
  if (data === 'allowed') return null;
  if (data === 'room_missing') return fail.notFound('room_missing', final());
  if (data === 'archived') return fail.notFound('archived', final('outcomes.conversationArchived'));
  return accessDenied(fail);
}
