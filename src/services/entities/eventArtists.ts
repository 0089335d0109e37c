/*
 * Maps event ids to the ids of the entities credited as artists on them. An event without such a
 * credit gets no key, so callers must expect a missing entry.
 */
import { getSupabaseSafe } from '@/core/backend/client';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isUuid } from '@/core/text/uuid';
import { chunk, groupBy, unique } from '@/core/values/lists';

// The ids are part of the request's URL, whose length is limited.
const IDS_PER_REQUEST = 125;

export async function fetchArtistEntityIdsByEventIds(
  eventIds: readonly string[],
): Promise<Map<string, string[]>> {
  const client = getSupabaseSafe();
  if (!client) return new Map();

  // 300 distinct valid ids make three parallel requests of 125, 125 and 50. All rows of an event
  // come from a single request, so grouping keeps their billing order.
  const answers = await Promise.all(
    chunk(unique(eventIds.filter(isUuid)), IDS_PER_REQUEST).map((ids) =>
      client
        .from('event_entities')
        .select('event_id, public_entity_id')
        .eq('role', 'artist')
        .in('event_id', ids)
        .order('billing_order', { nullsFirst: false }),
    ),
  );
  // A failed request is only logged, and the events of the other requests are still returned.
  if (answers.some(({ error }) => error)) {
    logFeatureEvent({ feature: 'entities', event: 'artist_credit_read_failed', level: 'warn' });
  }

  const credits = groupBy(
    answers.flatMap(({ data }) => data ?? []),
    ({ event_id }) => event_id,
  );
  return new Map([...credits].map(([eventId, rows]) => [eventId, rows.map((row) => row.public_entity_id)]));
}
