/*
 * Turns the event ids found in notifications into a map of display facts, using one query for the
 * whole list.
 */
import { getSupabaseSafe } from '@/core/backend/client';
import { trimToUndefined } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { readPlaceImageUrl } from '@/domain/imagery/rowImage';
import type { NotificationEventFacts } from '@/domain/notifications/eventFacts';

export async function fetchNotificationEventFacts(
  eventIds: readonly (string | undefined)[],
): Promise<ReadonlyMap<string, NotificationEventFacts>> {
  // Notifications often share an event, so repeated ids are asked for once.
  const ids = unique(eventIds.filter(isPresent));
  const client = getSupabaseSafe();
  if (!client || ids.length === 0) return new Map();

  const { data } = await client
    .from('watch_events')
    .select('id, title, event_category, image_url, starts_at, watch_places(image_url, hero_image_url)')
    .in('id', ids);
  // A failed query gives null `data`, and so an empty map, just like no match. Callers must expect
  // ids without an entry.
  return new Map(
    (data ?? []).map((row) => [
      row.id,
      {
        title: trimToUndefined(row.title),
        category: trimToUndefined(row.event_category),
        imageUrl: trimToUndefined(row.image_url) ?? readPlaceImageUrl(row.watch_places),
        startsAt: row.starts_at,
      },
    ]),
  );
}
