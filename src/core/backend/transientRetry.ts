import { delay } from '../async/timeout';
import { containsAny } from '../text/words';
import { isNetworkError } from './databaseErrors';

type QueryError = { message: string };

const RETRY_DELAY_MS = 400;
const PROXY_FAILURES = ['upstream connect', 'disconnect/reset before headers'];

export function isTransientTransportError(error: QueryError): boolean {
  return isNetworkError(error) || containsAny(error.message.toLowerCase(), PROXY_FAILURES);
}

/**
 * Retries once after a network failure, unless the account has changed in the meantime. Use this only for queries that
 * may run twice, because a write may have succeeded even though its response got lost.
 */
export async function withTransientRetry<Reply extends { error: QueryError | null }>(
  query: () => PromiseLike<Reply>,
  isCurrent: () => boolean,
): Promise<Reply> {
  const first = await query();
  if (!first.error || !isTransientTransportError(first.error)) return first;
  await delay(RETRY_DELAY_MS);
  return isCurrent() ? query() : first;
}

/**
 * Like `withTransientRetry`, but throws if there is still no response. Use it for reads that handle an error like an
 * empty result, so that a lost connection doesn't look like missing data.
 */
export async function requireResponse<Reply extends { error: QueryError | null }>(
  query: () => PromiseLike<Reply>,
  isCurrent: () => boolean,
): Promise<Reply> {
  const reply = await withTransientRetry(query, isCurrent);
  if (reply.error && isTransientTransportError(reply.error))
    throw new Error(reply.error.message, { cause: reply.error });
  return reply;
}
