/*
 * Builds a member's plans from two queries that run side by side, one for saved events and one for
 * RSVPs. `toSummaries` turns each joined event into one summary or none, and the RSVPs also yield
 * a list of statuses and a list of requests. The answers are used only if the account is still the
 * same, the caller hasn't aborted and both queries succeeded.
 */
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';
import {
  type MyPlansSnapshot,
  type PlanEventSummary,
  resolveMyPlansRequestStatus,
} from '@/domain/event-detail/plans/myPlans';
import { mapWatchEventRowToProfileSummary } from '@/domain/events/mapping/profileEventSummary';
import { asJsonObject } from '@/domain/events/rowValues';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

/**
 * Applies to each list separately. With newest first, a member's 501st save is left out without
 * notice.
 */
const MAX_PLANS = 500;
// `event` is null if the member may no longer see the event, because row-level security hides it.
const EVENT =
  'event:watch_events(id, title, status, deleted_at, visibility, audience_tags, starts_at, effective_ends_at, image_url, source_name, event_category, vibe_tags, is_world_cup_event, venue_name, neighborhood, city_name, city_key, timezone, watch_place_id, is_all_day:source_payload->>isAllDay, watch_places(image_url, hero_image_url), event_exact_locations(venue_name))';

/**
 * Returns a list of one or none, so that `flatMap` drops events that are hidden, deleted or can't
 * be mapped.
 */
function toSummaries(event: WatchEventRow | null, viewerIsAttendee: boolean): PlanEventSummary[] {
  if (!event || event.deleted_at) return [];
  // Row-level security returns this only to members who may know the exact location.
  const exact = asJsonObject(event.event_exact_locations);
  // The exact venue name, if the member received it, replaces the public one. Having received it
  // also counts as attending for the mapper, so a guest who only saved the event still sees the
  // place once approved.
  const summary = mapWatchEventRowToProfileSummary(
    { ...event, venue_name: exact?.venue_name ?? event.venue_name },
    { viewerIsAttendee: viewerIsAttendee || exact !== undefined },
  );
  if (!summary) return [];
  // The query reads `isAllDay` with `->>`, which gives text, so true arrives as 'true'. It is put
  // back into the payload shape that `isAllDayEvent` takes.
  return [
    {
      ...summary,
      endsAt: trimToNull(event.effective_ends_at),
      isAllDay: isAllDayEvent({ sourcePayload: { isAllDay: event.is_all_day } }),
      sourceCityKey: trimToNull(event.city_key),
      sourceCity: trimToNull(event.city_name),
      timeZone: trimToNull(event.timezone),
      isCancelled: event.status === 'cancelled',
      isPostponed: event.status === 'postponed',
      isEnded: isOneOf(event.status, ['ended', 'completed', 'archived']),
    },
  ];
}

/** Fails if either list can't be read, because incomplete plans would look complete. */
export async function fetchMyPlansSnapshot(
  userId: string,
  signal: AbortSignal,
): Promise<BackendResult<MyPlansSnapshot>> {
  const read = await beginMemberRead({ feature: 'myPlans', action: 'fetchSnapshot', expectedUserId: userId });
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const newestFirst = { ascending: false };
  // Both requests get the same signal, so one abort cancels both.
  const [saves, rsvps] = await Promise.all([
    client
      .from('event_saves')
      .select(EVENT)
      .eq('user_id', userId)
      .order('created_at', newestFirst)
      .limit(MAX_PLANS)
      .abortSignal(signal),
    client
      .from('event_rsvps')
      .select(`event_id, status, approval_status, ${EVENT}`)
      .eq('user_id', userId)
      .order('created_at', newestFirst)
      .limit(MAX_PLANS)
      .abortSignal(signal),
  ]);
  // Must come before the error check, because an aborted request also reports an error and would
  // otherwise look like a database failure.
  if (!account.isCurrent() || signal.aborted) return fail.accountChanged('my_plans_read_abandoned');
  if (saves.error || rsvps.error) return fail.fromDatabase(saves.error ?? rsvps.error);

  // The request status is worked out once, since it decides both how the event is summarised and
  // whether the answer is listed as a request.
  const answers = rsvps.data.map(({ event_id, status, approval_status, event }) => ({
    eventId: event_id,
    status,
    event,
    request: resolveMyPlansRequestStatus(status, approval_status),
  }));
  // Saving an event doesn't count as attending, and neither does an RSVP with a request status.
  // `rsvps` keeps answers whose event is hidden: with three answers and one hidden event, it has
  // three entries but `visibleRsvpEvents` has two.
  return createBackendSuccess({
    userId,
    savedEvents: saves.data.flatMap(({ event }) => toSummaries(event, false)),
    visibleRsvpEvents: answers.flatMap(({ event, request }) => toSummaries(event, !request)),
    rsvps: answers.map(({ eventId, status }) => ({ eventId, status })),
    rsvpRequests: answers.flatMap(({ eventId, request }) => (request ? { eventId, status: request } : [])),
  });
}
