import type { BackendErrorCode } from '@/core/backend/errorCodes';
import type { BackendError } from '@/core/backend/result';

type Reason = 'generic' | 'policy' | 'access' | 'reply' | 'session' | 'unavailable' | 'connection' | 'input';
type Failure = Pick<BackendError, 'code' | 'message' | 'recoverable' | 'isUnanswered'>;

export type CommentSendFailure = {
  key: `comments.sendFailure.${Reason}`;
  retryable: boolean;
  isUnanswered?: boolean;
};

export const REPLY_TARGET_REFUSAL = /parent_comment_(missing|target_mismatch)/;

const REASON_BY_CODE: Partial<Record<BackendErrorCode, Reason>> = {
  RLS_DENIED: 'access',
  NOT_FOUND: 'access',
  AUTH_REQUIRED: 'session',
  AUTH_SESSION_MISSING: 'session',
  WRITES_DISABLED: 'unavailable',
  SCHEMA_UNAVAILABLE: 'unavailable',
  FEATURE_UNAVAILABLE: 'unavailable',
  NETWORK_ERROR: 'connection',
  ENV_MISSING: 'connection',
};

function findReason({ code, message }: Failure): Reason {
  if (code !== 'VALIDATION_ERROR') return REASON_BY_CODE[code] ?? 'generic';
  if (message === 'blocked_by_policy') return 'policy';
  return REPLY_TARGET_REFUSAL.test(message) ? 'reply' : 'input';
}

export function resolveCommentSendFailure(failure?: Failure): CommentSendFailure {
  const reason = failure ? findReason(failure) : 'generic';
  const mayPassLater = reason === 'generic' || reason === 'connection';
  return {
    key: `comments.sendFailure.${reason}`,
    retryable: mayPassLater && (failure?.recoverable ?? true),
    isUnanswered: failure?.isUnanswered,
  };
}
