import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { type EventHref, resolvePendingEventReturnRoute } from '@/domain/auth/pendingAction';
import { showAppAlert } from '@/platform/feedback/alerts';
import { tryReplayUnlistedEventInviteAction } from '@/services/auth/resume/inviteReplay';
import { replayPendingAuthAction } from '@/services/auth/resume/pendingActions';

/** Takes up what the member began as a guest, and answers the event that it leads to, if any. */
export async function resumePendingAction(isCurrent: () => boolean): Promise<EventHref | null> {
  let route: EventHref | null = null;
  const { message } = await replayPendingAuthAction(async (action) => {
    if (!isCurrent()) return;
    const invite = await tryReplayUnlistedEventInviteAction(action);
    if (invite.handled && !invite.ok) throw new Error('invite_not_redeemed');
    route = invite.route ?? resolvePendingEventReturnRoute(action);
  });

  if (message && isCurrent()) showAppAlert(translateKnownCopy(message, t));
  return route;
}
