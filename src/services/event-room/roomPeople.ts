import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { isMissingTableError } from '@/core/backend/databaseErrors';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { firstNonBlank } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import {
  type EventRoomHost,
  type EventRoomPeopleLists,
  mapEventHostRole,
  resolveEventRoomHosts,
} from '@/domain/event-room/roomPeople';
import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import { readOrEmpty } from '@/services/entities/readOrEmpty';
import { fetchActiveEventCheckins, fetchEventAttendees } from '@/services/events/counts/eventAttendees';
import { readProfileCards } from '@/services/profile/profileCards';

const HOST_LIMIT = 50;

export async function fetchEventRoomHosts(eventId: string): Promise<BackendResult<EventRoomHost[]>> {
  const read = beginRead({ feature: 'event_room', action: 'fetch_hosts' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  if (!isUuid(eventId)) return fail.invalid('invalid_event_room_id');
  const failed = (error: unknown, message: string) =>
    fail.fromDatabase(error, { message, sourceStatus: 'fallback' });

  const [event, team] = await Promise.all([
    client.from('watch_events').select('created_by, organizer_name').eq('id', eventId).maybeSingle(),
    client
      .from('event_hosts')
      .select('user_id, role')
      .match({ event_id: eventId, invite_status: 'accepted' })
      .limit(HOST_LIMIT),
  ]);
  if (event.error) return failed(event.error, 'event_room_host_event_read_failed');
  if (!event.data) return fail.notFound('event_room_closed');
  if (team.error && !isMissingTableError(team.error))
    return failed(team.error, 'event_room_host_members_read_failed');

  const creatorId = event.data.created_by;
  const members = [...(creatorId ? [{ user_id: creatorId, role: 'creator' }] : []), ...(team.data ?? [])];
  const memberIds = members.map(({ user_id }) => user_id);
  const cards = await readProfileCards(client, memberIds);
  if (cards.error) return failed(cards.error, 'event_room_hosts_read_failed');

  const candidates = members.map(({ user_id: userId, role }) => {
    const card = cards.data.find(({ id }) => id === userId);
    return {
      userId,
      displayName: firstNonBlank(card?.display_name, card?.username) ?? BRAND_MEMBER_FALLBACK,
      username: card?.username,
      avatarUrl: card?.avatar_url,
      isVerified: card?.is_verified === true,
      role: mapEventHostRole(role),
    };
  });
  const hosts = resolveEventRoomHosts([
    ...candidates,
    { displayName: event.data.organizer_name, role: 'organizer' },
  ]);
  return createBackendSuccess(hosts, team.error ? 'mixed' : 'backend');
}

function readWholeCounts(eventId: string) {
  return readOrEmpty(null, async (client) => {
    const counts = client.from('watch_event_counts').select('going_count, maybe_count, here_now_count');
    return (await counts.eq('watch_event_id', eventId).maybeSingle()).data;
  });
}

const countUnnamed = (total: number | null | undefined, named: EventAttendee[]) =>
  Math.max(0, (total ?? 0) - named.length);

export async function fetchEventRoomPeople(eventId: string): Promise<BackendResult<EventRoomPeopleLists>> {
  const [going, interested, hereNow, hosts, counts] = await Promise.all([
    fetchEventAttendees(eventId, 'going'),
    fetchEventAttendees(eventId, 'maybe'),
    fetchActiveEventCheckins(eventId),
    fetchEventRoomHosts(eventId),
    readWholeCounts(eventId),
  ]);
  if (!going.ok) return going;
  if (!interested.ok) return interested;
  if (!hereNow.ok) return hereNow;
  // If the viewer may not see the event, only the read of the hosts fails. The other lists are just empty.
  if (!hosts.ok && hosts.error.code === 'NOT_FOUND') return hosts;

  return createBackendSuccess(
    {
      going: going.data,
      interested: interested.data,
      hereNow: hereNow.data,
      hosts: hosts.ok ? hosts.data : [],
      unnamed: {
        going: countUnnamed(counts?.going_count, going.data),
        interested: countUnnamed(counts?.maybe_count, interested.data),
        hereNow: countUnnamed(counts?.here_now_count, hereNow.data),
      },
    },
    hosts.ok ? hosts.sourceStatus : 'mixed',
  );
}
