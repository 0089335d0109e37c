import { getSupabaseSafe, isSupabaseConfigured } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';
import { RSVP_INTENTS, type RsvpIntent } from '@/domain/events/social/rsvp';

import { captureMemberScope, isClientSignedInAs } from '../memberScope';
import { findRsvpRow } from './rsvpRows';

const fail = createFailures({ feature: 'pulse', action: 'readRsvp' });
const sessionChanged = () => fail.accountChanged('rsvp_read_session_changed', { sourceStatus: 'backend' });

export async function fetchUserRsvpForEvent(
  eventId: string,
  userId: string,
): Promise<BackendResult<RsvpIntent | null>> {
  if (!isSupabaseConfigured()) return fail.withCode('ENV_MISSING', 'rsvp_read_unconfigured');
  if (!isUuid(eventId) || !isUuid(userId))
    return fail.invalid('rsvp_read_invalid_identity', { recoverable: false });
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_client_missing');

  const isCurrent = captureMemberScope(userId);
  if (!(await isClientSignedInAs(client, userId, isCurrent))) return sessionChanged();

  const logged = { sourceStatus: 'fallback', logData: { path: 'contract', eventId, userId } } as const;
  try {
    const { data, error } = await findRsvpRow(client, { eventId, userId });
    if (!isCurrent()) return sessionChanged();
    if (error) return fail.withCode('SUPABASE_ERROR', error.message, { ...logged, cause: error });
    if (!data || isOneOf(data.status, ['not_going', 'waitlist'])) return createBackendSuccess(null);
    if (isOneOf(data.status, RSVP_INTENTS)) return createBackendSuccess(data.status);
    return fail.withCode('SUPABASE_ERROR', 'rsvp_read_receipt_invalid', { sourceStatus: 'backend' });
  } catch (cause) {
    return isCurrent()
      ? fail.withCode('NETWORK_ERROR', 'rsvp_read_failed', { ...logged, cause })
      : sessionChanged();
  }
}
