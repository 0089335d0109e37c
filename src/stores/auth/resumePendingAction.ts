import { resolvePendingEventReturnRoute } from '@/domain/auth/pendingAction';
import type { AuthRoute } from '@/domain/auth/sessionRoutes';
import { showAppAlert } from '@/platform/alerts';
import { tryReplayUnlistedEventInviteAction } from '@/services/auth/resume/inviteReplay';
import { replayPendingAuthAction } from '@/services/auth/resume/pendingActions';
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

/** Takes up what the member began as a guest, and answers where that leads, if anywhere. */
export async function resumePendingAction(isCurrent: () => boolean): Promise<AuthRoute | null> {
  let route: AuthRoute | null = null;
  const { message } = await replayPendingAuthAction(async (action) => {
    if (!isCurrent()) return;
    const invite = await tryReplayUnlistedEventInviteAction(action);
    if (invite.handled && !invite.ok) throw new Error('invite_not_redeemed');
    route = invite.route ?? resolvePendingEventReturnRoute(action);
  });

  if (message && isCurrent()) showAppAlert(translateKnownCopy(message, t));
  return route;
}
