import type { BackendAddress } from '@dev/backend/backendOptions';
import { openPool } from '@dev/backend/postgres/connections';

import { SAMPLE_STEPS } from '../steps';
import { createSampleContext } from './sampleContext';

export async function loadSampleData(address: BackendAddress, steps = SAMPLE_STEPS, now = new Date()) {
  const pool = openPool(address.databaseUrl);
  const context = createSampleContext(address, pool, now);
  try {
    for (const step of steps) {
      await step(context).catch((cause: unknown) => {
        const reason = cause instanceof Error ? cause.message : String(cause);
        throw new Error(`Sample data failed in ${step.name}: ${reason}`, { cause });
      });
    }
  } finally {
    await pool.end();
  }
}
