import { delay, raceTimeout } from '@/core/async/timeout';
import { createFailures } from '@/core/backend/failures';
import type { BackendResult } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';

/** Loading takes several reads in a row. Each may take ten seconds on a slow connection. */
const SUGGESTED_FOLLOWS_LOAD_BUDGET_MS = 45 * SECOND_MS;
const SUGGESTED_FOLLOWS_MAX_RETRIES = 2;
const SUGGESTED_FOLLOWS_RETRY_STEP_MS = 400;

const TRANSIENT_MESSAGE = /timeout|network|fetch|abort|econnreset|etimedout|503|502|429/i;

export async function loadWithinBudget<Data>(
  load: () => Promise<BackendResult<Data>>,
  isWanted: () => boolean,
): Promise<BackendResult<Data>> {
  const deadline = Date.now() + SUGGESTED_FOLLOWS_LOAD_BUDGET_MS;
  const fail = createFailures({ feature: 'suggestions', action: 'load' });

  for (let retries = 0; ; retries += 1) {
    const attempt = load().catch((error: unknown) =>
      fail.fromDatabase(error, error instanceof Error ? {} : { message: 'suggested_follows_failed' }),
    );
    const result = await raceTimeout(attempt, Math.max(0, deadline - Date.now()), () => null);
    if (!result) return fail.withCode('NETWORK_ERROR', 'suggested_follows_timeout');
    if (result.ok || retries === SUGGESTED_FOLLOWS_MAX_RETRIES) return result;
    if (result.error.code !== 'NETWORK_ERROR' && !TRANSIENT_MESSAGE.test(result.error.message)) return result;

    await delay(SUGGESTED_FOLLOWS_RETRY_STEP_MS * (retries + 1));
    if (!isWanted()) return result;
  }
}
