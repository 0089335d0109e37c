import { BAJA_BEACH_FEST_2026_PARENT_ID, FEATURED_FESTIVAL } from '@config/featuredFestival';

import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { firstNonBlank } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import type { UnknownRecord } from '@/core/values/read';
import { resolvePublicActivityEventTitle } from '@/domain/events/categories/eventClassification';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { isEventAttendanceOpen, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { normalizeRsvpActivityStatus, rsvpActivityPairKey } from '@/domain/pulse/activity/activityTypes';
import type { RsvpActivityJoinContext } from '@/domain/pulse/activity/grounding';

import { fetchMemberCards } from './cards/memberCards';

const distinctIds = (values: unknown[]) => unique(values.filter(isUuid));

async function readEvents(client: BackendClient, ids: string[]) {
  if (ids.length === 0) return [];
  const { data } = await client
    .from('watch_events')
    .select(
      'id, title, discovery_entity_kind, parent_festival_event_id, starts_at, ends_at, status, is_festival_hub',
    )
    .in('id', ids);
  return data ?? [];
}

/** A festival's passes and single days use the festival's title. */
async function readEventFacts(client: BackendClient, eventIds: string[]) {
  const events = await readEvents(client, eventIds);
  const festivals = await readEvents(
    client,
    distinctIds(events.map((event) => event.parent_festival_event_id)),
  );

  const titles = new Map([[BAJA_BEACH_FEST_2026_PARENT_ID, FEATURED_FESTIVAL.title]]);
  for (const event of events) {
    const festival = festivals.find(({ id }) => id === event.parent_festival_event_id);
    const title = firstNonBlank(resolvePublicActivityEventTitle(event), festival?.title, event.title);
    if (title) titles.set(event.id, title);
  }
  const closed = events.filter((event) => {
    const lifecycle = resolveEventLifecycle({
      status: event.status,
      startTime: event.starts_at,
      endTime: event.ends_at,
      isFestivalHub: event.is_festival_hub,
      discoveryEntityKind: event.discovery_entity_kind,
    });
    return !isEventAttendanceOpen(lifecycle);
  });
  return { eventTitlesById: titles, closedEventIds: new Set(closed.map(({ id }) => id)) };
}

async function readStandingRsvps(client: BackendClient, eventIds: string[], actorIds: string[]) {
  const standing = new Map<string, { id: string; status: RsvpIntent }>();
  if (eventIds.length === 0 || actorIds.length === 0) return standing;

  // Load only the RSVPs of these people. A large event's whole guest list would exceed the server's row limit.
  const { data } = await client
    .from('event_rsvps')
    .select('id, event_id, user_id, status')
    .in('event_id', eventIds)
    .in('user_id', actorIds);
  for (const row of data ?? []) {
    const status = normalizeRsvpActivityStatus(row.status);
    if (status) standing.set(rsvpActivityPairKey(row.user_id, row.event_id), { id: row.id, status });
  }
  return standing;
}

/** If a query fails, the result lacks its data. */
export async function buildRsvpActivityJoinContext(
  rows: readonly UnknownRecord[],
): Promise<RsvpActivityJoinContext> {
  const client = getSupabaseSafe();
  if (!client)
    return { profilesByUserId: new Map(), eventTitlesById: new Map(), activeRsvpsByKey: new Map() };

  const actorIds = distinctIds(rows.map((row) => row.actor_user_id));
  const eventIds = distinctIds(rows.map((row) => row.event_id));
  const [profilesByUserId, eventFacts, activeRsvpsByKey] = await Promise.all([
    fetchMemberCards(client, actorIds),
    readEventFacts(client, eventIds),
    readStandingRsvps(client, eventIds, actorIds),
  ]);
  return { profilesByUserId, ...eventFacts, activeRsvpsByKey };
}
