import type { TablesInsert } from '@/core/backend/database.generated';

import type { SampleContext } from './sampleContext';

export type EventRow = TablesInsert<'watch_events'> & { id: string };

/**
 * Stores events. At each later start of the backend, the events get new dates, and their guests aren't notified. Events
 * with a host stay unchanged until they are over, because the host may have moved them.
 */
export async function storeEvents(
  { sql, upsert, now }: SampleContext,
  rows: EventRow[],
  refresh?: 'all',
): Promise<void> {
  const hosted = await sql<{ id: string }>(
    'select id from public.watch_events where id = any($1) and created_by is not null and effective_ends_at > $2',
    [rows.map(({ id }) => id), now],
  );
  const events = rows.filter((row) => !hosted.some(({ id }) => id === row.id));
  const ids = events.map(({ id }) => id);

  await sql(
    `update private.told_events told set starts_at = event.starts_at
     from unnest($1::uuid[], $2::timestamptz[]) as event (id, starts_at) where told.event_id = event.id`,
    [ids, events.map(({ starts_at }) => starts_at)],
  );
  await upsert('watch_events', events, { refresh });
  await sql(
    'update public.watch_events set previous_starts_at = null where id = any($1) and previous_starts_at is not null',
    [ids],
  );
}
