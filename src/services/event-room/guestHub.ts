import type { PostgrestError } from '@supabase/supabase-js';

import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { isMissingProcedureError, isPermissionError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { beginMemberRead, beginWrite, type MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { uniqueBy } from '@/core/values/lists';
import {
  draftGuestResponse,
  type GuestHub,
  type GuestResponseDraft,
  holdsPlace,
  mapGuestResponse,
} from '@/domain/event-room/guestHub';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { canSubmitGoingMaybeRsvp } from '@/domain/events/time/rsvpWindow';
import { CHAT_POLICY_BLOCKED_MESSAGE } from '@/domain/messages/chatPolicy';
import { fetchMemberCards } from '@/services/pulse/cards/memberCards';

const RESPONSE_COLUMNS =
  'id, user_id, status, approval_status, plus_one_count, visibility, event_rsvp_guest_names(name, position)';
const RESPONSE_LIMIT = 200;
const UPDATE_LIMIT = 20;

const REFUSALS = {
  rsvp_closed: 'outcomes.rsvpClosed',
  too_many_guest_names: 'outcomes.guestHubTooManyNames',
  event_full: 'outcomes.eventFull',
  guest_request_changed: 'outcomes.guestRequestChanged',
  blocked_by_policy: CHAT_POLICY_BLOCKED_MESSAGE,
} as const;

const label = { feature: 'event_room', action: 'guest_hub' };
const fail = createFailures(label);

function toFailure({ fail }: MemberOperation, error: PostgrestError): BackendErrorResult {
  if (isMissingProcedureError(error))
    return fail.withCode('FEATURE_UNAVAILABLE', 'guest_hub_not_installed', {
      userMessage: 'outcomes.guestHubMissing',
    });
  if (isPermissionError(error))
    return fail.withCode('RLS_DENIED', 'guest_hub_access_denied', {
      userMessage: 'outcomes.guestHubDenied',
    });

  const refusal = findRefusal(REFUSALS, error);
  if (refusal) return fail.invalid(refusal[0], { userMessage: refusal[1] });
  return fail.fromDatabase(error, {
    unreachable: 'guest_hub_network_error',
    userMessage: 'outcomes.guestHubFailed',
  });
}

async function begin(guard: typeof beginWrite, eventId: string): Promise<BackendResult<MemberOperation>> {
  return isUuid(eventId) ? guard(label) : fail.invalid('invalid_event_id');
}

function readOwnResponse({ client, userId }: MemberOperation, eventId: string) {
  return client
    .from('event_rsvps')
    .select(RESPONSE_COLUMNS)
    .match({ event_id: eventId, user_id: userId })
    .maybeSingle();
}

/** Any failed read fails the hub: a form filled from half of it would overwrite the other half. */
export async function fetchGuestHub(eventId: string): Promise<BackendResult<GuestHub>> {
  const read = await begin(beginMemberRead, eventId);
  if (!read.ok) return read;

  const { client, userId } = read.data;
  const reads = await Promise.all([
    client
      .from('watch_events')
      .select(
        'title, starts_at, effective_ends_at, status, is_festival_hub, rsvp_closes_at, timezone, city_key, venue_name, city_name, created_by, plus_ones_allowed, hide_guest_list',
      )
      .eq('id', eventId)
      .maybeSingle(),
    client
      .from('event_hosts')
      .select('can_manage_guests, can_send_blasts')
      .match({ event_id: eventId, user_id: userId, invite_status: 'accepted' })
      .maybeSingle(),
    readOwnResponse(read.data, eventId),
    // "pending" sorts last, so descending keeps the requests within the limit.
    client
      .from('event_rsvps')
      .select(RESPONSE_COLUMNS)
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
  if (error) return toFailure(read.data, error);

  const [{ data: event }, { data: grant }, { data: own }, { data: listed }, { data: updates }] = reads;
  if (!event) return fail.notFound('event_not_found');

  const rows = uniqueBy([...(listed ?? []), ...(own ? [own] : [])], ({ id }) => id);
  const responses = rows.flatMap((row) => mapGuestResponse(row) ?? []);
  if (responses.length < rows.length)
    return fail.withCode('SCHEMA_UNAVAILABLE', 'guest_hub_contract_mismatch');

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
    plusOnesAllowed: event.plus_ones_allowed,
    guestListHidden: event.hide_guest_list,
    myRsvp,
    guests: responses.map((response) => {
      const card = cards.get(response.userId);
      return {
        ...response,
        name: card?.displayName ?? card?.username ?? BRAND_MEMBER_FALLBACK,
        avatarUrl: card?.avatarUrl,
      };
    }),
    updates: (updates ?? []).map(({ id, body, created_at }) => ({ id, body, createdAt: created_at })),
  });
}

/**
 * Lays what was edited over the answer as it is stored by now. Going to a full event joins its waitlist, unless that would
 * cost the guest the place that they hold.
 */
export async function saveGuestResponse(
  eventId: string,
  edits: Partial<GuestResponseDraft>,
): Promise<BackendResult<{ id: string; status: string }>> {
  const write = await begin(beginWrite, eventId);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const own = await readOwnResponse(write.data, eventId);
  if (own.error) return toFailure(write.data, own.error);
  const held = own.data && mapGuestResponse(own.data);
  const draft = { ...draftGuestResponse(held), ...edits };

  function answer(status: string) {
    const columns = { status, visibility: draft.visibility, plus_one_count: draft.plusOnes };
    const rsvps = client.from('event_rsvps');
    const change = held
      ? rsvps.update(columns).eq('id', held.id)
      : rsvps.insert({ event_id: eventId, user_id: userId, ...columns });
    return change.select('id, status').single();
  }

  const first = await answer(draft.status);
  const mustWait = first.error?.message.includes('event_full') && !(held && holdsPlace(held));
  const saved = mustWait ? await answer('waitlist') : first;
  if (saved.error) return toFailure(write.data, saved.error);

  const { error } = await client.rpc('save_event_rsvp_guest_names', {
    p_rsvp_id: saved.data.id,
    p_names: draft.guestNames.slice(0, draft.plusOnes),
  });
  return error ? toFailure(write.data, error) : createBackendSuccess(saved.data);
}

/** For who was refused a place. What they chose earlier, such as who sees their answer, stays. */
export async function joinWaitlist(eventId: string): Promise<BackendResult<{ id: string }>> {
  const write = await begin(beginWrite, eventId);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const own = await readOwnResponse(write.data, eventId);
  if (own.error) return toFailure(write.data, own.error);
  const rsvps = client.from('event_rsvps');
  const change = own.data
    ? rsvps.update({ status: 'waitlist' }).eq('id', own.data.id)
    : rsvps.insert({ event_id: eventId, user_id: userId, status: 'waitlist' });
  const { data, error } = await change.select('id').single();
  return error ? toFailure(write.data, error) : createBackendSuccess(data);
}

/** The caller makes the id, so that sending again stores one update. */
export async function publishHostUpdate(
  eventId: string,
  body: string,
  id: string,
): Promise<BackendResult<{ id: string }>> {
  const write = await begin(beginWrite, eventId);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const { error } = await client.from('content_comments').insert({
    id,
    user_id: userId,
    content_type: 'event',
    content_id: eventId,
    body,
    is_host_announcement: true,
  });
  return error && !isUniqueViolation(error) ? toFailure(write.data, error) : createBackendSuccess({ id });
}

export async function reviewGuestRequest(
  eventId: string,
  rsvpId: string,
  approve: boolean,
  /** Beyond these, a party is not approved. */
  seenPlusOnes?: number,
): Promise<BackendResult<unknown>> {
  const write = await begin(beginWrite, eventId);
  if (!write.ok) return write;

  const { client } = write.data;
  const request = await client.from('event_rsvps').select('event_id').eq('id', rsvpId).maybeSingle();
  if (request.error) return toFailure(write.data, request.error);
  if (request.data?.event_id !== eventId) return fail.invalid('rsvp_event_mismatch');

  const { data, error } = await client.rpc('respond_to_guest_request', {
    p_rsvp_id: rsvpId,
    p_decision: approve ? 'approved' : 'denied',
    p_seen_plus_ones: seenPlusOnes,
  });
  return error ? toFailure(write.data, error) : createBackendSuccess(data);
}
