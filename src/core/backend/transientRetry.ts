import { delay } from '../async/timeout';
import { captureAccount } from '../session/account';
import { containsAny } from '../text/words';
import { isNetworkError } from './databaseErrors';

type QueryError = { message: string };

const RETRY_DELAY_MS = 400;
const PROXY_FAILURES = ['upstream connect', 'disconnect/reset before headers'];

export function isTransientTransportError(error: QueryError): boolean {
  return isNetworkError(error) || containsAny(error.message.toLowerCase(), PROXY_FAILURES);
}

/**
 * Repeats a write once after a lost response, unless another member has signed in meanwhile. Use this only for writes
 * that may run twice, because the first one may have succeeded. The client itself repeats lost reads.
 */
export async function withTransientRetry<Reply extends { error: QueryError | null }>(
  write: () => PromiseLike<Reply>,
  isWanted = captureAccount().isCurrent,
): Promise<Reply> {
  const first = await write();
  if (!first.error || !isTransientTransportError(first.error)) return first;
  await delay(RETRY_DELAY_MS);
  return isWanted() ? write() : first;
}

/**
 * Throws if there was no response. Use it for reads that handle an error like an empty result, so that a lost connection
 * doesn't look like missing data.
 */
export function requireResponse<Reply extends { error: QueryError | null }>(reply: Reply): Reply {
  if (reply.error && isTransientTransportError(reply.error))
    throw new Error(reply.error.message, { cause: reply.error });
  return reply;
}
