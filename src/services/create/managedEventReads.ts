import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { logDataSync } from '@/core/telemetry/dataSyncLog';
import { isUuid } from '@/core/text/uuid';
import { readArray } from '@/core/values/read';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { mapWatchEventRowToManaged, mapWatchEventRowToManagedLite } from '@/domain/create/managedEventRows';
import { EVENT_SOCIAL_COUNT_COLUMNS } from '@/domain/events/social/eventSocialCounts';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

const FEATURE = 'create';
const MAX_EVENTS = 100;

const SUMMARY_COLUMNS = `id, title, city_name, venue_name, city_key, starts_at, ends_at, timezone, status, event_category, review_status, created_by, source, source_name, visibility, audience_tags, image_url, verification_status, trust_badge, community_confirmed_at, official_verified_at, venue_verified_at, ${EVENT_SOCIAL_COUNT_COLUMNS}, event_exact_locations(venue_name)`;
const DETAIL_COLUMNS =
  '*, event_exact_locations(venue_name, picked_location), event_host_notes(notes), hosting:event_hosts(id)';

/** Promoters bring guests to an event, but don't run it. */
const RUNS_EVENT = { invite_status: 'accepted', role: 'host' };

/** The events that the member created, then those that they host for others. The latest start comes first. */
export async function fetchMyManagedEventsLite(): Promise<BackendResult<ManagedEvent[]>> {
  const read = await beginMemberRead({ feature: FEATURE, action: 'fetchManagedEventsLite' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const [own, hosted] = await Promise.all([
    client
      .from('watch_events')
      .select<string, WatchEventRow>(SUMMARY_COLUMNS)
      .eq('created_by', userId)
      .is('deleted_at', null)
      .order('starts_at', { ascending: false, nullsFirst: false })
      .limit(MAX_EVENTS),
    client
      .from('event_hosts')
      .select<string, { event: WatchEventRow }>(`event:watch_events!inner(${SUMMARY_COLUMNS})`)
      .match({ ...RUNS_EVENT, user_id: userId })
      // An event of a provider has no creator.
      .or(`created_by.is.null,created_by.neq.${userId}`, { referencedTable: 'event' })
      .is('event.deleted_at', null)
      .order('event(starts_at)', { ascending: false, nullsFirst: false })
      .limit(MAX_EVENTS),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  if (own.error || hosted.error) return fail.fromDatabase(own.error ?? hosted.error);

  const rows = [...own.data, ...hosted.data.map(({ event }) => event)];
  logDataSync({
    feature: 'create_manage_events',
    dbRows: rows.length,
    renderedItems: rows.length,
    source: 'watch_events_lite',
  });
  return createBackendSuccess(rows.map((row) => mapWatchEventRowToManagedLite(row, userId)));
}

/** One of those events with all that its editor shows. */
export async function fetchManagedEventDetail(eventId: string): Promise<BackendResult<ManagedEvent>> {
  const read = await beginMemberRead({ feature: FEATURE, action: 'fetchManagedEventDetail' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  if (!isUuid(eventId)) return fail.invalid('managed_event_id_invalid', { recoverable: false });
  const { data: row, error } = await client
    .from('watch_events')
    .select<string, WatchEventRow>(DETAIL_COLUMNS)
    .eq('id', eventId)
    .match({ 'hosting.user_id': userId, 'hosting.invite_status': 'accepted', 'hosting.role': 'host' })
    .maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.fromDatabase(error);
  if (!row) return fail.notFound('managed_event_not_found', { recoverable: false });
  if (row.created_by !== userId && readArray(row.hosting).length === 0)
    return fail.withCode('RLS_DENIED', 'managed_event_not_accessible', { recoverable: false });
  return createBackendSuccess(mapWatchEventRowToManaged(row, userId));
}
