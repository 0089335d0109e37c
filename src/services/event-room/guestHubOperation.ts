import type { PostgrestError } from '@supabase/supabase-js';

import { isMissingProcedureError, isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import type { beginWrite, MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import type { BackendErrorResult, BackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { CHAT_POLICY_BLOCKED_MESSAGE } from '@/domain/messages/chatPolicy';

export const GUEST_RESPONSE_COLUMNS =
  'id, user_id, status, approval_status, plus_one_count, visibility, event_rsvp_guest_names(name, position)';

const REFUSALS = {
  rsvp_closed: 'outcomes.rsvpClosed',
  too_many_guest_names: 'outcomes.guestHubTooManyNames',
  event_full: 'outcomes.eventFull',
  guest_request_changed: 'outcomes.guestRequestChanged',
  blocked_by_policy: CHAT_POLICY_BLOCKED_MESSAGE,
} as const;

const label = { feature: 'event_room', action: 'guest_hub' };
export const failGuestHub = createFailures(label);

export function toGuestHubFailure({ fail }: MemberOperation, error: PostgrestError): BackendErrorResult {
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

export async function beginGuestHub(
  guard: typeof beginWrite,
  eventId: string,
): Promise<BackendResult<MemberOperation>> {
  return isUuid(eventId) ? guard(label) : failGuestHub.invalid('invalid_event_id');
}

export function readOwnGuestResponse({ client, userId }: MemberOperation, eventId: string) {
  return client
    .from('event_rsvps')
    .select(GUEST_RESPONSE_COLUMNS)
    .match({ event_id: eventId, user_id: userId })
    .maybeSingle();
}
