import { delay } from '@/core/async/timeout';
import { isNetworkError } from '@/core/backend/databaseErrors';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { containsAny } from '@/core/text/words';

type QueryError = { message: string };

const RETRY_DELAY_MS = 400;
const PROXY_FAILURES = ['upstream connect', 'disconnect/reset before headers'];

function isTransientEventSaveTransportError(error: QueryError): boolean {
  return isNetworkError(error) || containsAny(error.message.toLowerCase(), PROXY_FAILURES);
}

/** Tries once more after a failure in transit, unless the account changed meanwhile. */
export async function withTransientRetry<Reply extends { error: QueryError | null }>(
  query: () => PromiseLike<Reply>,
  isCurrent: () => boolean,
): Promise<Reply> {
  const first = await query();
  if (!first.error || !isTransientEventSaveTransportError(first.error)) return first;
  await delay(RETRY_DELAY_MS);
  return isCurrent() ? query() : first;
}

export function logEventSaveFailure(
  action: 'hydrate' | 'save' | 'unsave',
  userId: string,
  error: QueryError,
): void {
  logFeatureEvent({
    feature: 'event-save',
    event: 'NOTIFICATION_SAVE_ERROR',
    level: isTransientEventSaveTransportError(error) ? 'warn' : 'error',
    data: { notificationId: null, userId, action, errorMessage: error.message },
  });
}
