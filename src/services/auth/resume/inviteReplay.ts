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
  open_unlisted_event: { takeToken: takePendingUnlistedInviteSecret, redeem: redeemUnlistedEventInvite },
  open_recipient_email_event: {
    takeToken: takePendingRecipientEmailInviteSecret,
    redeem: redeemRecipientEventEmailInvite,
  },
};

/** Redeems the invite that a guest opened, with the token that was kept for it. */
export async function tryReplayUnlistedEventInviteAction({
  type,
  targetId = '',
}: AuthAction): Promise<{ handled: boolean; ok: boolean; route?: EventHref }> {
  if (!isKeyOf(INVITE_KINDS, type)) return { handled: false, ok: false };

  const { takeToken, redeem } = INVITE_KINDS[type];
  const token = await takeToken(targetId);
  const ok = token !== null && isUuid(targetId) && (await redeem(targetId, token));
  return { handled: true, ok, route: ok ? { pathname: '/event/[id]', params: { id: targetId } } : undefined };
}
