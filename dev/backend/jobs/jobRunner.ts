import { createKeyedQueue } from '@/core/async/queue';

import { Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import type { Sql } from '../postgres/connections';
import { parseSchedule } from './schedule';

const TICK_MS = 500;
/** The job runner catches up on at most this many missed seconds, for example after the machine was asleep. */
const CATCH_UP_SECONDS = 60;

type Job = { jobname: string; schedule: string; command: string };
type QueuedRequest = {
  url: string;
  headers: Record<string, string>;
  body: unknown;
  timeout_milliseconds: number;
};

export type JobRunner = Awaited<ReturnType<typeof startJobRunner>>;

async function post({ url, headers, body, timeout_milliseconds }: QueuedRequest): Promise<void> {
  const signal = AbortSignal.timeout(timeout_milliseconds);
  const response = await fetch(url, { method: 'POST', headers, body: JSON.stringify(body), signal });
  const text = await response.text();
  if (!response.ok) throw new Error(`${url} answered ${response.status}: ${text}`);
}

/**
 * Replaces pg_cron and pg_net: runs the jobs that migrations register, and sends the HTTP requests in
 * `net.http_request_queue`. `sql` must have the rights of the role that ran the migrations.
 */
export async function startJobRunner(
  { url, keys }: Services,
  sql: Sql,
  { onSchedule }: { onSchedule: boolean },
) {
  await sql(
    `insert into vault.secrets (name, secret) values ('project_url', $1), ('service_role_key', $2)
     on conflict (name) do update set secret = excluded.secret`,
    [url, keys.secretKey],
  );
  const queue = createKeyedQueue();
  let checkedSecond = Math.floor(Date.now() / 1000);

  async function sendQueuedRequests(): Promise<void> {
    const requests = await sql<QueuedRequest>('delete from net.http_request_queue returning *');
    await Promise.all(requests.map(post));
  }

  function runInBackground(name: string, task: () => Promise<unknown>): void {
    if (queue.isBusy(name)) return;
    queue.run(name, task).catch((error: unknown) => console.error(`The ${name} failed:`, error));
  }

  async function startDueJobs(): Promise<void> {
    const now = Math.floor(Date.now() / 1000);
    const length = Math.min(now - checkedSecond, CATCH_UP_SECONDS);
    const elapsed = Array.from({ length }, (_, ago) => new Date((now - ago) * 1000));
    checkedSecond = now;
    for (const job of await sql<Job>('select * from cron.job where active')) {
      const isDue = parseSchedule(job.schedule);
      if (isDue && elapsed.some(isDue)) runInBackground(`job ${job.jobname}`, () => sql(job.command));
    }
  }

  const timer = setInterval(() => {
    if (onSchedule) runInBackground('scheduler', startDueJobs);
    runInBackground('queued requests', sendQueuedRequests);
  }, TICK_MS);

  return {
    async runNow(name: string): Promise<void> {
      const [job] = await sql<Job>('select * from cron.job where jobname = $1', [name]);
      if (!job) throw new Refusal(404, 'job_not_found', `No job is named ${name}`);
      // Run the job and send its requests as one task of the queue, so that a failing request is reported here and not
      // by the timer.
      await queue
        .run('queued requests', () => sql(job.command).then(sendQueuedRequests))
        .catch((error: unknown) => {
          throw new Refusal(500, 'job_failed', String(error));
        });
    },
    async stop(): Promise<void> {
      clearInterval(timer);
      await queue.settled();
    },
  };
}
