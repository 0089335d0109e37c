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
 * Tries once more after a failure in transit, unless the account changed meanwhile. A write may have lost only its
 * reply, so it has to be one that can be repeated.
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

/** The same, for reads that take an error for an answer. What never got one is thrown, so that it is asked again. */
export async function withAnswer<Reply extends { error: QueryError | null }>(
  query: () => PromiseLike<Reply>,
  isCurrent: () => boolean,
): Promise<Reply> {
  const reply = await withTransientRetry(query, isCurrent);
  if (reply.error && isTransientTransportError(reply.error))
    throw new Error(reply.error.message, { cause: reply.error });
  return reply;
}
