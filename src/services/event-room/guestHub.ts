import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { uniqueBy } from '@/core/values/lists';
import { type GuestHub, mapGuestResponse } from '@/domain/event-room/guestHub';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { canSubmitGoingMaybeRsvp } from '@/domain/events/time/rsvpWindow';
import { fetchMemberCards } from '@/services/pulse/cards/memberCards';

import {
  beginGuestHub,
  failGuestHub,
  GUEST_RESPONSE_COLUMNS,
  readOwnGuestResponse,
  toGuestHubFailure,
} from './guestHubOperation';

const RESPONSE_LIMIT = 200;
const UPDATE_LIMIT = 20;

/** Fails if any part except the members' names can't be read, because an incomplete guest list would look complete. */
export async function fetchGuestHub(eventId: string): Promise<BackendResult<GuestHub>> {
  const read = await beginGuestHub(beginMemberRead, eventId);
  if (!read.ok) return read;

  const { client, userId } = read.data;
  const reads = await Promise.all([
    client
      .from('watch_events')
      .select(
        'title, starts_at, effective_ends_at, status, is_full, is_festival_hub, rsvp_closes_at, timezone, city_key, venue_name, city_name, created_by, plus_ones_allowed, hide_guest_list',
      )
      .eq('id', eventId)
      .maybeSingle(),
    client
      .from('event_hosts')
      .select('can_manage_guests, can_send_blasts')
      .match({ event_id: eventId, user_id: userId, invite_status: 'accepted' })
      .maybeSingle(),
    readOwnGuestResponse(read.data, eventId),
    // Sort descending, so that pending requests come first and aren't cut off by the limit.
    client
      .from('event_rsvps')
      .select(GUEST_RESPONSE_COLUMNS)
      .eq('event_id', eventId)
      .order('approval_status', { ascending: false })
      .order('created_at')
      .limit(RESPONSE_LIMIT),
    client
      .from('content_comments')
      .select('id, body, created_at')
      .match({ content_type: 'event', content_id: eventId, is_host_announcement: true })
      .is('deleted_at', null)
      .order('created_at', { ascending: false })
      .limit(UPDATE_LIMIT),
  ]);
  const error = reads.find((answer) => answer.error)?.error;
  if (error) return toGuestHubFailure(read.data, error);

  const [{ data: event }, { data: grant }, { data: own }, { data: listed }, { data: updates }] = reads;
  if (!event) return failGuestHub.notFound('event_not_found');

  const rows = uniqueBy([...(listed ?? []), ...(own ? [own] : [])], ({ id }) => id);
  const responses = rows.flatMap((row) => mapGuestResponse(row) ?? []);
  if (responses.length < rows.length)
    return failGuestHub.withCode('SCHEMA_UNAVAILABLE', 'guest_hub_contract_mismatch');

  const cards = await fetchMemberCards(
    client,
    responses.map((response) => response.userId),
  );
  const myRsvp = responses.find((response) => response.userId === userId) ?? null;
  const isCreator = event.created_by === userId;
  const lifecycle = resolveEventLifecycle({
    startTime: event.starts_at,
    endTime: event.effective_ends_at,
    isFestivalHub: event.is_festival_hub,
    status: event.status,
  });
  return createBackendSuccess({
    title: event.title,
    startsAt: event.starts_at,
    timezone: resolveEventTimeZone({ timeZone: event.timezone, cityKey: event.city_key }),
    venue: event.venue_name,
    city: event.city_name,
    isHost: isCreator || grant !== null,
    canManage: isCreator || grant?.can_manage_guests === true,
    canAnnounce: isCreator || grant?.can_send_blasts === true,
    takesAnswers:
      myRsvp?.approval !== 'denied' &&
      canSubmitGoingMaybeRsvp({ lifecycle, rsvpClosesAt: event.rsvp_closes_at }),
    isFull: event.is_full,
    plusOnesAllowed: event.plus_ones_allowed,
    guestListHidden: event.hide_guest_list,
    myRsvp,
    guests: responses.map((response) => {
      const card = cards.get(response.userId);
      return {
        ...response,
        name: card?.displayName ?? card?.username ?? BRAND_MEMBER_FALLBACK,
        avatarUrl: card?.avatarUrl,
        isReachable: card !== undefined,
      };
    }),
    updates: (updates ?? []).map(({ id, body, created_at }) => ({ id, body, createdAt: created_at })),
  });
}
