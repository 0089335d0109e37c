import { getSupabaseSafe } from '@/core/backend/client';
import { isNetworkError } from '@/core/backend/databaseErrors';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isUuid } from '@/core/text/uuid';
import { isInviteToken } from '@/domain/events/social/inviteLinks';

export async function issueUnlistedEventInvite(eventId: string): Promise<string | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId)) return null;

  const { data } = await withTransientRetry(() =>
    client.rpc('issue_unlisted_event_link', { p_event_id: eventId }),
  );
  return isInviteToken(data) ? data : null;
}

/** Null means that the backend didn't respond, not that the token was refused. */
async function redeem(
  procedure: 'redeem_unlisted_event_link' | 'redeem_recipient_event_email_invite',
  eventId: string,
  token: string,
): Promise<boolean | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId) || !isInviteToken(token)) return false;

  const { data, error } = await withTransientRetry(() =>
    client.rpc(procedure, { p_event_id: eventId, p_token: token }),
  );
  return isNetworkError(error) ? null : data === true;
}

export function redeemUnlistedEventInvite(eventId: string, token: string): Promise<boolean | null> {
  return redeem('redeem_unlisted_event_link', eventId, token);
}

export function redeemRecipientEventEmailInvite(eventId: string, token: string): Promise<boolean | null> {
  return redeem('redeem_recipient_event_email_invite', eventId, token);
}
