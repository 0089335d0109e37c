import { buildPendingAction } from '@/domain/auth/pendingAction';
import {
  storePendingRecipientEmailInviteSecret,
  storePendingUnlistedInviteSecret,
} from '@/services/events/invites/pendingInviteSecrets';

import { setPendingAuthAction } from './pendingActions';

export type PrivateEventLink = { eventId?: string; inviteToken?: string; recipientEmailToken?: string };

export async function retainPrivateEventLink(
  link: PrivateEventLink,
): Promise<'retained' | 'invalidLink' | 'retainFailed'> {
  const { eventId, inviteToken, recipientEmailToken } = link;
  if (!eventId) return 'retained';
  if (inviteToken && recipientEmailToken) return 'invalidLink';

  const token = recipientEmailToken || inviteToken;
  if (!token) {
    await setPendingAuthAction(buildPendingAction('save_event', eventId, { visibility: 'private' }));
    return 'retained';
  }

  const store = recipientEmailToken
    ? storePendingRecipientEmailInviteSecret
    : storePendingUnlistedInviteSecret;
  if (!(await store(eventId, token))) return 'retainFailed';

  const type = recipientEmailToken ? 'open_recipient_email_event' : 'open_unlisted_event';
  await setPendingAuthAction(buildPendingAction(type, eventId));
  return 'retained';
}
