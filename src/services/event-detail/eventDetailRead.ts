import type { BackendClient } from '@/core/backend/client';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { readArray, readOneOf, readRecord } from '@/core/values/read';
import { readHereNowCount } from '@/domain/event-detail/checkInState';
import { type EventDetail, mapEventDetail } from '@/domain/event-detail/eventDetail';
import { resolveMyPlansRequestStatus } from '@/domain/event-detail/plans/myPlans';
import { RSVP_INTENTS } from '@/domain/events/social/rsvp';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { readOrEmpty } from '@/services/entities/readOrEmpty';
import { readProfileCards } from '@/services/profile/profileCards';

const DETAIL_COLUMNS =
  '*, watch_places(*), event_exact_locations(venue_name, venue_address, lat, lng), matches(source_name, match_number)';

/** The event stores each co-host's name from the day it was saved. Members may have changed their names since then. */
async function updateCoHostNames(client: BackendClient, event: EventDetail): Promise<EventDetail> {
  const { sourcePayload } = event;
  const people = readArray(sourcePayload?.coHostPeople).map(readRecord);
  if (people.length === 0) return event;
  const { data } = await readProfileCards(
    client,
    people.map(({ userId }) => userId),
  );
  const coHostPeople = people.map((person) => {
    const displayName = data.find(({ id }) => id === person.userId)?.display_name?.trim();
    return displayName ? { ...person, displayName } : person;
  });
  return { ...event, sourcePayload: { ...sourcePayload, coHostPeople } };
}

/**
 * Null if the event doesn't exist or the viewer may not see it.
 *
 * If this event was merged into another one, most viewers get that other event. These viewers still get this event: its
 * hosts, people who plan to go or have asked for a place, and viewers who can't see the other event.
 */
export async function fetchEventDetail(
  eventId: string,
  mergedIds: readonly string[] = [],
): Promise<BackendResult<EventDetail | null>> {
  const read = beginRead({ feature: 'eventDetail', action: 'fetchEvent' });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const [event, standing] = await Promise.all([
    client.from('watch_events').select<string, WatchEventRow>(DETAIL_COLUMNS).eq('id', eventId).maybeSingle(),
    client.rpc('get_event_standing', { p_event_id: eventId }).maybeSingle(),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  if (event.error || standing.error) return fail.fromDatabase(event.error ?? standing.error);
  if (!event.data || !standing.data) return createBackendSuccess(null);

  const detail = mapEventDetail(event.data, {
    hereNowCount: readHereNowCount(standing.data.here_now_count),
    hasCheckedIn: standing.data.is_checked_in,
    isHosting: standing.data.is_hosting,
    rsvpIntent: readOneOf(standing.data.rsvp_status, RSVP_INTENTS),
    hasDeclined: standing.data.rsvp_status === 'not_going',
    requestStatus: resolveMyPlansRequestStatus(standing.data.rsvp_status, standing.data.approval_status),
  });

  const standingId = trimToNull(event.data.duplicate_of_event_id);
  const isInvolved = detail?.isHosting || detail?.rsvpIntent || detail?.requestStatus;
  if (standingId && !isInvolved && !mergedIds.includes(standingId)) {
    const successor = await fetchEventDetail(standingId, [...mergedIds, eventId]);
    if (!successor.ok || successor.data) return successor;
  }
  return createBackendSuccess(detail && (await updateCoHostNames(client, detail)));
}

export function fetchIsEventPromoter(eventId: string, userId: string): Promise<boolean> {
  return readOrEmpty(false, async (client) => {
    const { data } = await client
      .from('event_hosts')
      .select('id')
      .match({ event_id: eventId, user_id: userId, role: 'promoter' })
      .maybeSingle();
    return data !== null;
  });
}
