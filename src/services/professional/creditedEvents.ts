/*
 * Reads the events that a professional entity is credited with, the ones among them that the
 * member may manage, and the details that an organizer's list shows. Lists of ids are first
 * reduced to unique UUIDs, and an empty list succeeds without a request. Any failed query fails
 * the whole result, so callers never mistake a partial list for a full one.
 */
import { beginMemberRead, beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { nowIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import {
  type CreditedEvent,
  HOSTING_CREDIT_ROLES,
  type OrganizerEventDisplay,
  selectHostingThisWeek,
} from '@/domain/professional/creditedEvent';

export const MAX_CREDITED_EVENTS = 40;
const MAX_TESTED_EVENTS = 60;

export async function fetchEntityCreditedEvents(entityId: string): Promise<BackendResult<CreditedEvent[]>> {
  const read = beginRead({ feature: 'professional', action: 'fetchEntityCreditedEvents' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const now = nowIso();
  // Builds a new query on each call, because adding filters changes the query object itself. The
  // inner join keeps only events with a matching hosting credit, and its empty column list adds
  // nothing to the rows.
  const select = () =>
    client
      .from('watch_events')
      .select(
        'id, title, starts_at, timezone, city_key, venue_name, image_url, event_category, credits:event_entities!inner()',
      )
      .eq('credits.public_entity_id', entityId)
      .in('credits.role', HOSTING_CREDIT_ROLES)
      .eq('is_released', true)
      .eq('takes_place', true)
      .limit(MAX_CREDITED_EVENTS);
  // Both queries use the same moment, so an event can't appear in both. One that is still running
  // counts as upcoming. The soonest upcoming events and the latest past ones come first, so the
  // limit cuts off those furthest from now.
  const [upcoming, past] = await Promise.all([
    select().gte('effective_ends_at', now).order('starts_at'),
    select().lt('effective_ends_at', now).order('starts_at', { ascending: false }),
  ]);
  if (upcoming.error) return fail.fromDatabase(upcoming.error);
  if (past.error) return fail.fromDatabase(past.error);
  const events = [...upcoming.data, ...past.data].flatMap((row): CreditedEvent[] => {
    const { id: eventId, title, starts_at: startsAt, venue_name: venueName, image_url: imageUrl } = row;
    const category = row.event_category;
    const timeZone = resolveEventTimeZone({ timeZone: row.timezone, cityKey: row.city_key });
    // An event without a start time is dropped, because a credited event must have one.
    return startsAt ? [{ eventId, title, startsAt, timeZone, venueName, imageUrl, category }] : [];
  });
  // Each query can return 40 rows, so the joined list is cut again. Upcoming events take
  // precedence: with 30 upcoming and 25 past ones, the 10 latest past events remain.
  return createBackendSuccess(events.slice(0, MAX_CREDITED_EVENTS));
}

export async function fetchManageableCreditedEventIds(
  eventIds: readonly string[],
): Promise<BackendResult<string[]>> {
  // Duplicates go first, so they don't use up the limit. Ids beyond the first 60 aren't tested and
  // are therefore missing from the answer, just like events that the member can't manage.
  const ids = unique(eventIds.filter(isUuid)).slice(0, MAX_TESTED_EVENTS);
  if (ids.length === 0) return createBackendSuccess([]);
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchManageableCreditedEventIds' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  // A member can manage an event as its creator, or as a host who has accepted the invitation and
  // holds at least one of the three rights.
  const [created, hosted] = await Promise.all([
    client.from('watch_events').select('id').in('id', ids).eq('created_by', userId),
    client
      .from('event_hosts')
      .select('event_id')
      .in('event_id', ids)
      .match({ user_id: userId, invite_status: 'accepted' })
      .or('can_edit_details.eq.true,can_manage_guests.eq.true,can_send_blasts.eq.true'),
  ]);
  if (created.error) return fail.fromDatabase(created.error);
  if (hosted.error) return fail.fromDatabase(hosted.error);
  // The creator can also be listed as a host, so the same id may come from both queries.
  return createBackendSuccess(
    unique([...created.data.map(({ id }) => id), ...hosted.data.map(({ event_id }) => event_id)]),
  );
}

export async function fetchHostingThisWeek(entityId: string): Promise<BackendResult<CreditedEvent[]>> {
  const credited = await fetchEntityCreditedEvents(entityId);
  // Selects from the list that was already cut to 40 events, without a query of its own.
  return mapBackendResult(credited, (events) => selectHostingThisWeek(events));
}

export async function fetchOrganizerEventDisplays(
  eventIds: readonly string[],
): Promise<BackendResult<Map<string, OrganizerEventDisplay>>> {
  const ids = unique(eventIds.filter(isUuid));
  if (ids.length === 0) return createBackendSuccess(new Map());
  const read = beginRead({ feature: 'professional', action: 'fetchOrganizerEventDisplays' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('watch_events')
    .select('id, status, venue_name, city_name, city_key, timezone, image_url')
    .in('id', ids);
  if (error) return fail.fromDatabase(error);
  // An id without a readable row has no entry in the map, so callers must expect gaps.
  return createBackendSuccess(
    new Map(
      data.map((row) => [
        row.id,
        {
          status: row.status,
          location:
            joinLine(row.venue_name, localizeStoredCityName(row.city_name ?? '', row.city_key)) || null,
          imageUrl: row.image_url,
          timeZone: resolveEventTimeZone({ timeZone: row.timezone, cityKey: row.city_key }),
        },
      ]),
    ),
  );
}
