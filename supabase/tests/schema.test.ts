import fs from 'node:fs';
import path from 'node:path';

import { z } from 'zod';

import { parseSchedule } from '@dev/backend/jobs/schedule';
import { withConnection } from '@dev/backend/postgres/connections';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { SCHEMA_RULES, type SchemaRule } from './schemaRules';

const REVIEWED_DIR = path.join(__dirname, 'reviewed');

/** The names of exceptions, each with the reason why it is safe. */
const reasonsShape = z.record(z.string(), z.string().min(1)).default({});
const reviewShape = z.strictObject({
  guestFunctions: reasonsShape,
  ownerViews: reasonsShape,
  boundedTexts: reasonsShape,
});

const reviews = fs
  .readdirSync(REVIEWED_DIR)
  .map((file) => reviewShape.parse(JSON.parse(fs.readFileSync(path.join(REVIEWED_DIR, file), 'utf8'))));

const backend = setUpTestBackend();

/** `fault` adds a wrong object first, and is rolled back afterwards. */
function findOffenders({ offenders }: SchemaRule, fault = ''): Promise<string[]> {
  return withConnection(backend.address.databaseUrl, async (client) => {
    await client.query(`begin; ${fault}`);
    const { rows } = await client.query<{ name: string }>(offenders);
    return [...new Set(rows.map(({ name }) => name))].sort();
  });
}

test.each(SCHEMA_RULES)('$rule', async (rule) => {
  const { excusedBy } = rule;
  const excused = excusedBy ? reviews.flatMap((review) => Object.keys(review[excusedBy])) : [];

  // Check for equality, so that exceptions which are no longer needed must be removed from the list.
  expect(await findOffenders(rule)).toEqual([...new Set(excused)].sort());
  expect(await findOffenders(rule, rule.fault)).toContainEqual(expect.stringContaining('planted'));
});

test('every scheduled job has a valid schedule and runs', async () => {
  const jobs = await backend.sql<{ jobname: string; schedule: string }>(
    'select jobname, schedule from cron.job',
  );

  expect(jobs.filter(({ schedule }) => !parseSchedule(schedule))).toEqual([]);
  for (const { jobname } of jobs) await backend.runJob(jobname);
});
