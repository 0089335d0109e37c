import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { chunk, unique } from '@/core/values/lists';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';

import { attachCanonicalPulseToRows } from './canonicalPulse';

// The ids are part of the request's URL, whose length is limited.
const ROWS_PER_REQUEST = 300;

async function readCounts(client: BackendClient, eventIds: readonly string[]) {
  const ids = unique(eventIds.map(trimToEmpty).filter(isUuid));
  const { data } =
    ids.length === 0
      ? { data: [] }
      : await client
          .from('watch_event_counts')
          .select('watch_event_id, going_count, maybe_count, here_now_count')
          .in('watch_event_id', ids);
  return new Map(data?.map(({ watch_event_id: id, ...counts }) => [id, counts]));
}

export async function recountPulseCards(cards: readonly PulseCard[]): Promise<PulseCard[]> {
  const client = getSupabaseSafe();
  const pages = chunk(cards, ROWS_PER_REQUEST).map(async (page) => {
    const counts =
      client &&
      (await readCounts(
        client,
        page.map(({ eventId }) => eventId),
      ).catch(() => null));
    return page.map((card): PulseCard => {
      const fresh = counts?.get(card.eventId);
      if (!fresh) return card;
      const { going_count, maybe_count, here_now_count } = fresh;
      return {
        ...card,
        goingCount: going_count ?? card.goingCount,
        interestedCount: maybe_count ?? card.interestedCount,
        hereNowCount: here_now_count ?? card.hereNowCount,
      };
    });
  });
  return (await Promise.all(pages)).flat();
}

async function readCountColumns(client: BackendClient, rows: WatchEventRow[]): Promise<WatchEventRow[]> {
  const countsById = await readCounts(
    client,
    rows.map((row) => trimToEmpty(row.id)),
  );

  return rows.map((row) => {
    const counts = countsById.get(trimToEmpty(row.id));
    return counts ? { ...counts, watch_event_counts: counts } : {};
  });
}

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
