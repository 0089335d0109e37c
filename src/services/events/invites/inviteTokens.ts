import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { isInviteToken } from '@/domain/events/social/inviteLinks';

/** A new link token for an unlisted event that the member hosts; null on any failure. */
export async function issueUnlistedEventInvite(eventId: string): Promise<string | null> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId)) return null;

  return client.rpc('issue_unlisted_event_link', { p_event_id: eventId }).then(
    ({ data }) => (isInviteToken(data) ? data : null),
    () => null,
  );
}

async function redeem(
  procedure: 'redeem_unlisted_event_link' | 'redeem_recipient_event_email_invite',
  eventId: string,
  token: string,
): Promise<boolean> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId) || !isInviteToken(token)) return false;

  return client.rpc(procedure, { p_event_id: eventId, p_token: token }).then(
    ({ data }) => data === true,
    () => false,
  );
}

export function redeemUnlistedEventInvite(eventId: string, token: string): Promise<boolean> {
  return redeem('redeem_unlisted_event_link', eventId, token);
}

export function redeemRecipientEventEmailInvite(eventId: string, token: string): Promise<boolean> {
  return redeem('redeem_recipient_event_email_invite', eventId, token);
}
