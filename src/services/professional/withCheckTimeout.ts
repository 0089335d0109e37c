import { raceTimeout } from '@/core/async/timeout';
import { type BackendResult, createBackendError } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';

const ANSWER_WITHIN_MS = 10 * SECOND_MS;

/**
 * Adds a time limit to a check that somebody is waiting for. A timeout is returned as a network error, not as a
 * refusal.
 */
export function withCheckTimeout<Data>(
  check: Promise<BackendResult<Data>>,
  message: string,
): Promise<BackendResult<Data>> {
  return raceTimeout(check, ANSWER_WITHIN_MS, () =>
    createBackendError('NETWORK_ERROR', message, { sourceStatus: 'fallback', recoverable: true }),
  );
}
