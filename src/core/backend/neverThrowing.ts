import { captureError } from '../telemetry/captureError';
import { classifyDatabaseError } from './databaseErrors';
import { type BackendErrorCode, type BackendResult, createBackendError, type UserMessage } from './result';

type ThrownFailure = {
  feature: string;
  /** For a thrown value that has no message of its own. */
  message: string;
  /** With it, the exception is also sent to the error reports under this name. */
  source?: string;
  code?: BackendErrorCode;
  userMessage?: UserMessage;
};

/**
 * Turns whatever a service throws, such as on a malformed answer, into a failed result. A store that has shown a
 * change ahead of the backend can then rely on being told to take it back.
 */
export function neverThrowing<Args extends unknown[], Data>(
  { feature, message, source, code, userMessage }: ThrownFailure,
  service: (...args: Args) => Promise<BackendResult<Data>>,
): (...args: Args) => Promise<BackendResult<Data>> {
  return (...args) =>
    service(...args).catch((cause: unknown) => {
      const error = cause instanceof Error && cause.message ? cause : new Error(message, { cause });
      if (source) captureError(error, { feature, source });
      return createBackendError(code ?? classifyDatabaseError(error), error.message, {
        sourceStatus: 'fallback',
        recoverable: true,
        userMessage,
        feature,
        cause,
      });
    });
}
