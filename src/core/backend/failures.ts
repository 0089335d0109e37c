import { createEmitter } from '../async/emitter';
import { isOneOf } from '../values/read';
import { connectivityMessageFromUnknown } from './connectivity';
import { classifyDatabaseError } from './databaseErrors';
import { isLostRead } from './repeatedReads';
import { type BackendErrorCode, type BackendErrorOptions, serviceBackendError } from './result';

export type OperationLabel = { feature: string; action: string };

type DatabaseFailureOptions = BackendErrorOptions & {
  message?: string;
  /** The message if the request got no response. */
  unreachable?: string;
};

/** There was no response, so the backend may have made the change. */
const UNANSWERED = { isUnanswered: true, userMessage: 'errors.unanswered' } as const;

const REFUSALS: readonly BackendErrorCode[] = [
  'NOT_FOUND',
  'RLS_DENIED',
  'VALIDATION_ERROR',
  'SUPABASE_ERROR',
];
const refusals = createEmitter();
/**
 * Calls the listener when a write is refused, and after `announceRefusal`. Often, the data on the member's screen is
 * outdated then.
 */
export const onRefusal = refusals.subscribe;
/** Call this only for a read. A refused write is announced automatically. */
export const announceRefusal = refusals.emit;

export type Failures = ReturnType<typeof createFailures>;

/**
 * For a write without a response, the member is told that the change may have been made. If only a read before the write
 * got lost, nothing has been sent yet, so this isn't said.
 */
export function createFailures({ feature, action }: OperationLabel, access: 'read' | 'write' = 'read') {
  const whenLost = (code: BackendErrorCode, cause: unknown) =>
    access === 'write' && code === 'NETWORK_ERROR' && !isLostRead(cause) ? UNANSWERED : undefined;
  function withCode(code: BackendErrorCode, message: string, options?: BackendErrorOptions) {
    if (access === 'write' && isOneOf(code, REFUSALS)) refusals.emit();
    return serviceBackendError(feature, code, message, action, {
      ...whenLost(code, options?.cause),
      ...options,
    });
  }

  return {
    withCode,
    accountChanged: (message = 'auth_account_changed', options?: BackendErrorOptions) =>
      withCode('AUTH_SESSION_MISSING', message, options),
    invalid: (message: string, options?: BackendErrorOptions) =>
      withCode('VALIDATION_ERROR', message, options),
    notFound: (message = 'not_found', options?: BackendErrorOptions) =>
      withCode('NOT_FOUND', message, options),
    /** The change was made, but its result couldn't be read. So the member isn't told that it failed. */
    unconfirmed: (message: string, cause: unknown) =>
      withCode('NETWORK_ERROR', message, { ...UNANSWERED, cause }),
    /** `userMessage` is ignored for a write without a response. */
    fromDatabase(error: unknown, { unreachable, ...options }: DatabaseFailureOptions = {}) {
      const code = classifyDatabaseError(error);
      const message = options.message ?? (code === 'NETWORK_ERROR' ? unreachable : undefined);
      return withCode(code, message ?? (connectivityMessageFromUnknown(error) || 'unknown_backend_error'), {
        cause: error,
        ...options,
        ...whenLost(code, error),
      });
    },
  };
}
