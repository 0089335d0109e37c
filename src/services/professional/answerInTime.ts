import { raceTimeout } from '@/core/async/timeout';
import { type BackendResult, createBackendError } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';

const ANSWER_WITHIN_MS = 10 * SECOND_MS;

/** A check that somebody waits for. What takes too long has failed, which is not the same as a refusal. */
export function answerInTime<Data>(
  check: Promise<BackendResult<Data>>,
  message: string,
): Promise<BackendResult<Data>> {
  return raceTimeout(check, ANSWER_WITHIN_MS, () =>
    createBackendError('NETWORK_ERROR', message, { sourceStatus: 'fallback', recoverable: true }),
  );
}
