import { setTimeout as sleep } from 'node:timers/promises';

import { PATIENCE_MS } from '@dev/testing/patience';

const POLL_MS = 20;

/** For results that a change feed or a job delivers a moment later. */
export async function eventually(check: () => unknown): Promise<void> {
  const deadline = performance.now() + PATIENCE_MS;
  while (performance.now() < deadline) {
    try {
      await check();
      return;
    } catch {
      await sleep(POLL_MS);
    }
  }
  await check();
}
