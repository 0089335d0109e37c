import { createEmitter } from '../async/emitter';
import { isOneOf } from '../values/read';
import { connectivityMessageFromUnknown } from './connectivity';
import { classifyDatabaseError } from './databaseErrors';
import { type BackendErrorCode, type BackendErrorOptions, serviceBackendError } from './result';

/** Names an operation in logs and error reports. */
export type OperationLabel = { feature: string; action: string };

type DatabaseFailureOptions = BackendErrorOptions & {
  message?: string;
  /** The message for a request that got no answer. A refusal keeps the backend's own words. */
  unreachable?: string;
};

/** The backend may have done what was asked for. */
const UNANSWERED = { isUnanswered: true, userMessage: 'errors.unanswered' } as const;

const REFUSALS: readonly BackendErrorCode[] = [
  'NOT_FOUND',
  'RLS_DENIED',
  'VALIDATION_ERROR',
  'SUPABASE_ERROR',
];
const refusals = createEmitter();
/** The backend refused something, often because what the member sees has changed since it was read. */
export const onRefusal = refusals.subscribe;
/** Only for a read: a refused write tells of itself. */
export const announceRefusal = refusals.emit;

export type Failures = ReturnType<typeof createFailures>;

/**
 * The ways in which one operation can fail, each logged under its feature and action. Of a write without an answer, every
 * member reads the same: that it may have gone through.
 */
export function createFailures({ feature, action }: OperationLabel, access: 'read' | 'write' = 'read') {
  const whenLost = (code: BackendErrorCode) =>
    access === 'write' && code === 'NETWORK_ERROR' ? UNANSWERED : undefined;
  function withCode(code: BackendErrorCode, message: string, options?: BackendErrorOptions) {
    if (access === 'write' && isOneOf(code, REFUSALS)) refusals.emit();
    return serviceBackendError(feature, code, message, action, { ...whenLost(code), ...options });
  }

  return {
    withCode,
    accountChanged: (message = 'auth_account_changed', options?: BackendErrorOptions) =>
      withCode('AUTH_SESSION_MISSING', message, options),
    invalid: (message: string, options?: BackendErrorOptions) =>
      withCode('VALIDATION_ERROR', message, options),
    notFound: (message = 'not_found', options?: BackendErrorOptions) =>
      withCode('NOT_FOUND', message, options),
    /** For an error that a query answered or threw. `userMessage` is for what the backend refuses. */
    fromDatabase(error: unknown, { unreachable, ...options }: DatabaseFailureOptions = {}) {
      const code = classifyDatabaseError(error);
      const message = options.message ?? (code === 'NETWORK_ERROR' ? unreachable : undefined);
      return withCode(code, message ?? (connectivityMessageFromUnknown(error) || 'unknown_backend_error'), {
        cause: error,
        ...options,
        ...whenLost(code),
      });
    },
  };
}
