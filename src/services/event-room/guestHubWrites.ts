import type { TablesInsert } from '@/core/backend/database.generated';
import { isNetworkError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isSameValue } from '@/core/values/edits';
import {
  draftGuestResponse,
  type GuestResponseDraft,
  holdsPlace,
  mapGuestResponse,
} from '@/domain/event-room/guestHub';

import { beginGuestHub, failGuestHub, readOwnGuestResponse, toGuestHubFailure } from './guestHubOperation';

type AnswerColumns = Pick<TablesInsert<'event_rsvps'>, 'status' | 'visibility' | 'plus_one_count'>;

/** If the response gets lost, reads the row to check whether the RSVP was stored. */
async function storeOwnAnswer(
  operation: MemberOperation,
  eventId: string,
  heldId: string | undefined,
  columns: AnswerColumns,
) {
  const rsvps = operation.client.from('event_rsvps');
  const change = heldId
    ? rsvps.update(columns).eq('id', heldId)
    : rsvps.insert({ event_id: eventId, user_id: operation.userId, ...columns });
  const reply = await change.select('id, status').single();
  if (!isNetworkError(reply.error)) return reply;

  const { data: stored } = await readOwnGuestResponse(operation, eventId);
  return stored && isSameValue({ ...stored, ...columns }, stored) ? { data: stored, error: null } : reply;
}

/**
 * If the event is full, a guest without a place joins the waitlist. A guest with a place keeps it, but can't add
 * companions.
 */
export async function saveGuestResponse(
  eventId: string,
  edits: Partial<GuestResponseDraft>,
): Promise<BackendResult<{ id: string; status: string }>> {
  const write = await beginGuestHub(beginWrite, eventId);
  if (!write.ok) return write;

  const { client, account } = write.data;
  const own = await readOwnGuestResponse(write.data, eventId);
  if (own.error) return toGuestHubFailure(write.data, own.error);
  const held = own.data && mapGuestResponse(own.data);
  const draft = { ...draftGuestResponse(held), ...edits };

  const answer = (status: string) =>
    storeOwnAnswer(write.data, eventId, held?.id, {
      status,
      visibility: draft.visibility,
      plus_one_count: draft.plusOnes,
    });

  const first = await answer(draft.status);
  const mustWait = first.error?.message.includes('event_full') && !(held && holdsPlace(held));
  const saved = mustWait ? await answer('waitlist') : first;
  // Another device has stored an RSVP first. Try again, so that its choices are kept.
  if (!held && isUniqueViolation(saved.error) && account.isCurrent())
    return saveGuestResponse(eventId, edits);
  if (saved.error) return toGuestHubFailure(write.data, saved.error);

  const { id } = saved.data;
  const { error } = await withTransientRetry(() =>
    client.rpc('save_event_rsvp_guest_names', {
      p_rsvp_id: id,
      p_names: draft.guestNames.slice(0, draft.plusOnes),
    }),
  );
  return error ? toGuestHubFailure(write.data, error) : createBackendSuccess(saved.data);
}

/** If the guest got a place on another device, they keep it. */
export async function joinWaitlist(eventId: string): Promise<BackendResult<{ id: string; status: string }>> {
  const write = await beginGuestHub(beginWrite, eventId);
  if (!write.ok) return write;

  const own = await readOwnGuestResponse(write.data, eventId);
  if (own.error) return toGuestHubFailure(write.data, own.error);
  const held = own.data && mapGuestResponse(own.data);
  if (held && holdsPlace(held)) return createBackendSuccess(held);
  const { data, error } = await storeOwnAnswer(write.data, eventId, own.data?.id, { status: 'waitlist' });
  return error ? toGuestHubFailure(write.data, error) : createBackendSuccess(data);
}

/** The caller creates the id, so that a retry stores only one update, with the latest text. */
export async function publishHostUpdate(
  eventId: string,
  body: string,
  id: string,
): Promise<BackendResult<{ id: string }>> {
  const write = await beginGuestHub(beginWrite, eventId);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const comments = () => client.from('content_comments');
  const row = {
    id,
    user_id: userId,
    content_type: 'event',
    content_id: eventId,
    body,
    is_host_announcement: true,
  };
  const insert = () => withTransientRetry(() => comments().insert(row));
  let { error } = await insert();
  if (isUniqueViolation(error)) {
    const { data: replaced } = await comments().delete().eq('id', id).neq('body', body).select('id');
    if (replaced?.length) ({ error } = await insert());
  }
  return error && !isUniqueViolation(error)
    ? toGuestHubFailure(write.data, error)
    : createBackendSuccess({ id });
}

export async function reviewGuestRequest(
  eventId: string,
  rsvpId: string,
  approve: boolean,
  /** The number of companions that the host was shown. If there are more by now, the request isn't approved. */
  seenPlusOnes?: number,
): Promise<BackendResult<unknown>> {
  const write = await beginGuestHub(beginWrite, eventId);
  if (!write.ok) return write;

  const { client } = write.data;
  const decision = approve ? 'approved' : 'denied';
  const request = await client
    .from('event_rsvps')
    .select('event_id, approval_status')
    .eq('id', rsvpId)
    .maybeSingle();
  if (request.error) return toGuestHubFailure(write.data, request.error);
  // The guest has withdrawn the request, or the viewer is no longer a host.
  if (!request.data)
    return failGuestHub.notFound('guest_request_gone', { userMessage: 'outcomes.guestRequestGone' });
  if (request.data.event_id !== eventId) return failGuestHub.invalid('rsvp_event_mismatch');
  // If another host has answered first, the guest was already told. So a different answer doesn't replace it.
  const { approval_status: answer } = request.data;
  if (answer !== 'pending' && (answer === 'denied') === approve)
    return failGuestHub.invalid('guest_request_answered', { userMessage: 'outcomes.guestRequestAnswered' });

  const { data, error } = await withTransientRetry(() =>
    client.rpc('respond_to_guest_request', {
      p_rsvp_id: rsvpId,
      p_decision: decision,
      p_seen_plus_ones: seenPlusOnes,
    }),
  );
  return error ? toGuestHubFailure(write.data, error) : createBackendSuccess(data);
}
