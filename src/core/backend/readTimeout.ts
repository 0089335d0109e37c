import { raceTimeout } from '../async/timeout';
import { SECOND_MS } from '../time/durations';
import { type BackendResult, createBackendError } from './result';

const ANSWER_WITHIN_MS = 10 * SECOND_MS;

export function withReadTimeout<Data>(
  read: Promise<BackendResult<Data>>,
  message: string,
  ms = ANSWER_WITHIN_MS,
): Promise<BackendResult<Data>> {
  return raceTimeout(read, ms, () =>
    createBackendError('NETWORK_ERROR', message, { sourceStatus: 'fallback', recoverable: true }),
  );
}
