import type { BackendAddress } from '@dev/backend/backendOptions';
import { openPool } from '@dev/backend/postgres/connections';

import { createSampleContext, type SampleContext, type SampleStep } from './sampleContext';

/**
 * A test that shows no pictures can replace `upload` with a function that creates none, because pictures take half of
 * the time.
 */
export async function loadSampleData(
  address: BackendAddress,
  steps?: readonly SampleStep[],
  now = new Date(),
  replaced: Partial<Pick<SampleContext, 'upload'>> = {},
) {
  const pool = openPool(address.databaseUrl);
  const context = { ...createSampleContext(address, pool, now), ...replaced };
  try {
    for (const step of steps ?? (await import('../steps')).SAMPLE_STEPS) {
      await step(context).catch((cause: unknown) => {
        const reason = cause instanceof Error ? cause.message : String(cause);
        throw new Error(`Sample data failed in ${step.name}: ${reason}`, { cause });
      });
    }
    // Without statistics about the new rows, Postgres chooses slow query plans for the first minute.
    await context.sql(
      `do $$ begin
         execute (select 'analyze ' || string_agg(oid::regclass::text, ', ')
           from pg_class where relnamespace = 'public'::regnamespace and relkind = 'r');
       end $$`,
    );
  } finally {
    await pool.end();
  }
}
