import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { chunk } from '@/core/values/lists';
import { isRecord } from '@/core/values/read';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

/** An event as a list shows it. If `updatedAt` is missing, only the event's removal can be noticed. */
export type HeldEvent = { id: string; updatedAt?: string };

export type EventChanges = { unlistedIds: string[]; changedRows: WatchEventRow[] };

const EVENTS_PER_CALL = 1000;

/** Finds the events that are no longer listed, and the new rows of those that have been edited since `updatedAt`. */
export async function findChangedEvents(held: readonly HeldEvent[]): Promise<EventChanges | null> {
  const client = getSupabaseSafe();
  if (!client) return null;
  try {
    const pages = chunk(
      held.filter(({ id }) => isUuid(id)),
      EVENTS_PER_CALL,
    ).map(async (events) => {
      const question = {
        p_event_ids: events.map(({ id }) => id),
        p_versions: events.map(({ updatedAt }) => updatedAt ?? 'infinity'),
      };
      return (await client.rpc('find_changed_events', question).throwOnError()).data;
    });
    const found = (await Promise.all(pages)).flat();
    const cards: unknown[] = found.map(({ card }) => card);
    return {
      unlistedIds: found.filter(({ card }) => card === null).map(({ event_id }) => event_id),
      changedRows: cards.filter(isRecord),
    };
  } catch {
    return null;
  }
}
