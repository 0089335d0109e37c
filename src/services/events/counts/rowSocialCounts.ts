import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { chunk, unique } from '@/core/values/lists';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

import { attachCanonicalPulseToRows } from './canonicalPulse';

// The ids travel in the request's address, whose length is limited.
const ROWS_PER_REQUEST = 300;

/** Null when the answer may be incomplete, as when the backend cut it at its page size. */
async function countActiveCheckins(
  client: BackendClient,
  ids: string[],
): Promise<Map<string, number> | null> {
  const { data, count } = await client
    .from('event_checkins')
    .select('event_id', { count: 'exact' })
    .in('event_id', ids)
    .eq('status', 'active')
    .gt('expires_at', nowIso());
  if (!data || count !== data.length) return null;

  const hereNow = new Map<string, number>();
  for (const { event_id: eventId } of data) hereNow.set(eventId, (hereNow.get(eventId) ?? 0) + 1);
  return hereNow;
}

/** For each row, the count columns to lay over it. */
async function readCountColumns(client: BackendClient, rows: WatchEventRow[]): Promise<WatchEventRow[]> {
  const ids = unique(rows.map((row) => trimToEmpty(row.id)).filter(isUuid));
  if (ids.length === 0) return rows.map(() => ({}));

  const [{ data }, hereNow] = await Promise.all([
    client
      .from('watch_event_counts')
      .select('watch_event_id, going_count, maybe_count')
      .in('watch_event_id', ids),
    countActiveCheckins(client, ids).catch(() => null),
  ]);
  const countsById = new Map(data?.map(({ watch_event_id: id, ...counts }) => [id, counts]));

  return rows.map((row) => {
    const id = trimToEmpty(row.id);
    const counts = countsById.get(id);
    const hadHereNow = (row.here_now_count ?? row.hereNowCount) != null;
    return {
      ...(counts && { ...counts, watch_event_counts: counts }),
      ...(hereNow && (hereNow.has(id) || hadHereNow) && { here_now_count: hereNow.get(id) ?? 0 }),
    };
  });
}

/** Adds going, maybe and here-now counts and the pulse score to a page of rows. What cannot be read is left out. */
export async function attachWatchEventSocialCountsToRows(
  rows: readonly WatchEventRow[],
): Promise<WatchEventRow[]> {
  const client = getSupabaseSafe();
  if (!client) return [...rows];

  const [scoredRows, ...countPages] = await Promise.all([
    attachCanonicalPulseToRows(rows),
    ...chunk(rows, ROWS_PER_REQUEST).map((page) =>
      readCountColumns(client, page).catch(() => page.map(() => ({}))),
    ),
  ]);
  const countColumns = countPages.flat();
  return scoredRows.map((row, index) => ({ ...row, ...countColumns[index] }));
}
