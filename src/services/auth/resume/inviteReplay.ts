import { isUuid } from '@/core/text/uuid';
import { isKeyOf } from '@/core/values/read';
import type { AuthAction, EventHref } from '@/domain/auth/pendingAction';
import {
  redeemRecipientEventEmailInvite,
  redeemUnlistedEventInvite,
} from '@/services/events/invites/inviteTokens';
import {
  takePendingRecipientEmailInviteSecret,
  takePendingUnlistedInviteSecret,
} from '@/services/events/invites/pendingInviteSecrets';

const INVITE_KINDS = {
  open_unlisted_event: {
    takeToken: takePendingUnlistedInviteSecret,
    redeem: redeemUnlistedEventInvite,
    param: 'invite',
  },
  open_recipient_email_event: {
    takeToken: takePendingRecipientEmailInviteSecret,
    redeem: redeemRecipientEventEmailInvite,
    param: 'emailInvite',
  },
} as const;

/**
 * If the invite can't be redeemed, the returned route still contains the token, so that the event's page can show the
 * reason.
 */
export async function tryReplayUnlistedEventInviteAction({
  type,
  targetId = '',
}: AuthAction): Promise<{ handled: boolean; ok: boolean; route?: EventHref }> {
  if (!isKeyOf(INVITE_KINDS, type)) return { handled: false, ok: false };

  const { takeToken, redeem, param } = INVITE_KINDS[type];
  const token = await takeToken(targetId);
  if (token === null || !isUuid(targetId)) return { handled: true, ok: false };
  const ok = (await redeem(targetId, token)) === true;
  const params = ok ? { id: targetId } : { id: targetId, [param]: token };
  return { handled: true, ok, route: { pathname: '/event/[id]', params } };
}
