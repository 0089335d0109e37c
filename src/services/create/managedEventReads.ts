import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';
import { logDataSync } from '@/core/telemetry/dataSyncLog';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { readArray } from '@/core/values/read';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { mapWatchEventRowToManaged, mapWatchEventRowToManagedLite } from '@/domain/create/managedEventRows';
import { EVENT_SOCIAL_COUNT_COLUMNS } from '@/domain/events/social/eventSocialCounts';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

const FEATURE = 'create';
const MAX_PAST_EVENTS = 100;

const SUMMARY_COLUMNS = `id, title, city_name, venue_name, city_key, starts_at, ends_at, timezone, status, duplicate_of_event_id, event_category, review_status, created_by, source, source_name, is_full, visibility, audience_tags, image_url, verification_status, trust_badge, community_confirmed_at, official_verified_at, venue_verified_at, ${EVENT_SOCIAL_COUNT_COLUMNS}, event_exact_locations(venue_name), watch_places(image_url, hero_image_url)`;
const DETAIL_COLUMNS =
  '*, event_exact_locations(venue_name, picked_location), watch_places(image_url, hero_image_url), event_host_notes(notes), hosting:event_hosts(id)';

/** Excludes promoters, who bring guests to an event but don't manage it. */
const RUNS_EVENT = { invite_status: 'accepted', role: 'host' };

/** Includes all drafts and all events that haven't ended, but only the latest past events. */
export async function fetchMyManagedEventsLite(): Promise<BackendResult<ManagedEvent[]>> {
  const read = await beginMemberRead({ feature: FEATURE, action: 'fetchManagedEventsLite' });
  if (!read.ok) return read;

  const { client, userId, account, fail } = read.data;
  const now = nowIso();
  const isToCome = `status.eq.draft,effective_ends_at.is.null,effective_ends_at.gte.${now}`;
  const selectOwn = () =>
    client
      .from('watch_events')
      .select<string, WatchEventRow>(SUMMARY_COLUMNS)
      .eq('created_by', userId)
      .is('deleted_at', null);
  const selectHosted = () =>
    client
      .from('event_hosts')
      .select<string, { event: WatchEventRow }>(`event:watch_events!inner(${SUMMARY_COLUMNS})`)
      .match({ ...RUNS_EVENT, user_id: userId })
      // Events from a provider have no creator.
      .or(`created_by.is.null,created_by.neq.${userId}`, { referencedTable: 'event' })
      .is('event.deleted_at', null);
  const latestFirst = { ascending: false };
  const [own, ownPast, hosted, hostedPast] = await Promise.all([
    readWholeList((from, to) => selectOwn().or(isToCome).order('starts_at').order('id').range(from, to)),
    selectOwn()
      .lt('effective_ends_at', now)
      .neq('status', 'draft')
      .order('starts_at', latestFirst)
      .limit(MAX_PAST_EVENTS),
    readWholeList((from, to) =>
      selectHosted().or(isToCome, { referencedTable: 'event' }).order('event_id').range(from, to),
    ),
    selectHosted()
      .lt('event.effective_ends_at', now)
      .neq('event.status', 'draft')
      .order('event(starts_at)', latestFirst)
      .limit(MAX_PAST_EVENTS),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  const error = own.error ?? ownPast.error ?? hosted.error ?? hostedPast.error;
  if (error) return fail.fromDatabase(error);

  const rows = [
    ...(own.data ?? []),
    ...(ownPast.data ?? []),
    ...[...(hosted.data ?? []), ...(hostedPast.data ?? [])].map(({ event }) => event),
  ];
  logDataSync({
    feature: 'create_manage_events',
    dbRows: rows.length,
    renderedItems: rows.length,
    source: 'watch_events_lite',
  });
  return createBackendSuccess(rows.map((row) => mapWatchEventRowToManagedLite(row, userId)));
}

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
