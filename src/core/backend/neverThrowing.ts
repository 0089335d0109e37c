import { captureError } from '../telemetry/captureError';
import { classifyDatabaseError } from './databaseErrors';
import { type BackendErrorCode, type BackendResult, createBackendError, type UserMessage } from './result';

type ThrownFailure = {
  feature: string;
  message: string;
  source?: string;
  code?: BackendErrorCode;
  userMessage?: UserMessage;
};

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
