import type { PostgrestError } from '@supabase/supabase-js';

import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { isMissingProcedureError, isNetworkError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { guardBackendWrite } from '@/core/backend/guards';
import { createBackendSuccess, type BackendErrorResult, type BackendResult } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { getAuthSession } from '@/core/session/sessionStore';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { containsAny } from '@/core/text/words';
import { readOneOf, readRecord } from '@/core/values/read';
import {
  RSVP_APPROVAL_STATUSES,
  type RsvpApprovalStatus,
  type RsvpIntent,
} from '@/domain/events/social/rsvp';

import { captureMemberScope, isClientSignedInAs } from '../memberScope';

const ACCEPTED_RSVP_STATUSES = ['going', 'maybe', 'waitlist'] as const;

export type EventInviteAnswer =
  | { status: 'declined' }
  | {
      status: 'accepted';
      rsvpStatus: (typeof ACCEPTED_RSVP_STATUSES)[number];
      approvalStatus: RsvpApprovalStatus;
    };

export const INVITE_UNCONFIRMED_MESSAGE = 'outcomes.inviteUnconfirmed';

type ProcedureReply = { data: unknown; error: PostgrestError | null };

const { withCode } = createFailures({ feature: 'events', action: 'invite' }, 'write');
const fail: typeof withCode = (code, message, options) =>
  withCode(code, message, { sourceStatus: 'fallback', ...options });
const refuse = (message: string) => fail('VALIDATION_ERROR', message, { recoverable: false });
const inviteSessionChanged = () => fail('AUTH_SESSION_MISSING', 'event_invite_session_changed');

/** Retries are safe, because an invite is sent and answered only once. */
async function callAsMember(
  ids: string[],
  lostMessage: string,
  call: (client: BackendClient) => PromiseLike<ProcedureReply>,
): Promise<BackendResult<ProcedureReply>> {
  if (!isBackendWritesEnabled())
    return withCode('WRITES_DISABLED', 'backend_writes_disabled', { recoverable: false });
  if (!ids.every(isUuid)) return refuse('event_invite_requires_uuid_ids');

  const { userId = '' } = getAuthSession();
  const isCurrent = captureMemberScope(userId);
  if (!isCurrent()) return inviteSessionChanged();

  try {
    const refusal = await guardBackendWrite({ kind: 'notification', requireAuth: true });
    if (refusal) return isCurrent() ? refusal : inviteSessionChanged();
    const client = getSupabaseSafe();
    if (!client) return withCode('ENV_MISSING', 'supabase_client_missing');

    if (!(await isClientSignedInAs(client, userId, isCurrent))) return inviteSessionChanged();
    const reply = await withTransientRetry(() => call(client), isCurrent);
    if (!(await isClientSignedInAs(client, userId, isCurrent))) return inviteSessionChanged();

    if (reply.error && isNetworkError(reply.error))
      return fail('NETWORK_ERROR', lostMessage, { cause: reply.error });
    return createBackendSuccess(reply);
  } catch (cause) {
    return isCurrent() ? fail('NETWORK_ERROR', lostMessage, { cause }) : inviteSessionChanged();
  }
}

function sendFailure(cause: PostgrestError): BackendErrorResult {
  const text = cause.message.toLowerCase();
  if (text.includes('invitee_already_going')) {
    const userMessage = 'outcomes.inviteeAlreadyGoing';
    return fail('VALIDATION_ERROR', 'invitee_already_going', { cause, userMessage, recoverable: false });
  }
  if (isUniqueViolation(cause)) {
    return fail('SUPABASE_ERROR', 'event_invite_conflict_unconfirmed', {
      cause,
      userMessage: INVITE_UNCONFIRMED_MESSAGE,
    });
  }
  if (containsAny(text, ['auth_required', 'jwt'])) return fail('AUTH_REQUIRED', cause.message, { cause });
  if (text.includes('event_closed'))
    return fail('VALIDATION_ERROR', cause.message, {
      cause,
      userMessage: 'eventDetail.past.inviteClosed',
      recoverable: false,
    });
  if (text.includes('invalid_invitee'))
    return fail('VALIDATION_ERROR', cause.message, { cause, recoverable: false });
  return fail('SUPABASE_ERROR', cause.message, { cause });
}

export async function sendEventInvite(invite: {
  eventId: string;
  inviteeId: string;
  eventTitle: string;
  inviterName: string;
}): Promise<BackendResult<{ inviteId: string }>> {
  const reply = await callAsMember([invite.eventId, invite.inviteeId], 'event_invite_failed', (client) =>
    client.rpc('send_event_invite', {
      p_event_id: invite.eventId,
      p_invitee_id: invite.inviteeId,
      p_event_title: invite.eventTitle,
      p_inviter_name: invite.inviterName,
    }),
  );
  if (!reply.ok) return reply;
  if (reply.data.error) return sendFailure(reply.data.error);

  const inviteId = trimToEmpty(reply.data.data);
  return isUuid(inviteId)
    ? createBackendSuccess({ inviteId })
    : fail('SUPABASE_ERROR', 'event_invite_missing_id');
}

function responseFailure(cause: PostgrestError): BackendErrorResult {
  const { code, message } = cause;
  const final = { cause, recoverable: false };
  if (isMissingProcedureError(cause)) {
    const userMessage = 'outcomes.invitesUnavailable';
    return fail('SCHEMA_UNAVAILABLE', 'atomic_invite_rpc_not_installed', { cause, userMessage });
  }
  // For example, the event has turned private since, and the invite wasn't from a host.
  if (code === '42501') return fail('RLS_DENIED', message, { ...final, userMessage: 'outcomes.inviteGone' });
  if (code === 'P0002' || message.includes('invite_not_available')) {
    return fail('NOT_FOUND', message, { ...final, userMessage: 'outcomes.inviteGone' });
  }
  if (code === '22023' || message.includes('rsvp_closed')) {
    const userMessage = 'outcomes.inviteClosed';
    return fail('VALIDATION_ERROR', message, { ...final, userMessage });
  }
  return fail('SUPABASE_ERROR', message, { cause });
}

export async function respondToEventInvite({
  inviteId,
  eventId,
  response,
  rsvpIntent,
}: {
  inviteId: string;
  eventId: string;
  response: EventInviteAnswer['status'];
  rsvpIntent?: RsvpIntent;
}): Promise<BackendResult<EventInviteAnswer>> {
  if (response === 'accepted' && !rsvpIntent) return refuse('event_invite_rsvp_intent_required');
  if (response === 'declined' && rsvpIntent) return refuse('event_invite_decline_must_not_rsvp');

  const reply = await callAsMember([inviteId, eventId], 'event_invite_response_failed', (client) =>
    client.rpc('respond_to_event_invite_atomic', {
      p_invite_id: inviteId,
      p_event_id: eventId,
      p_response: response,
      p_rsvp_intent: rsvpIntent ?? null,
    }),
  );
  if (!reply.ok) return reply;
  if (reply.data.error) return responseFailure(reply.data.error);

  const answer = readRecord(reply.data.data);
  if (answer.status !== response) return fail('SUPABASE_ERROR', 'event_invite_response_not_confirmed');
  if (response === 'declined') return createBackendSuccess({ status: response });

  const rsvpStatus = readOneOf(answer.rsvp_status, ACCEPTED_RSVP_STATUSES);
  const approvalStatus = readOneOf(answer.approval_status, RSVP_APPROVAL_STATUSES);
  if (!rsvpStatus || !approvalStatus) return fail('SUPABASE_ERROR', 'event_invite_rsvp_not_confirmed');
  return createBackendSuccess({ status: response, rsvpStatus, approvalStatus });
}
