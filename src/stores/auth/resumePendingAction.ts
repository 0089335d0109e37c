import {
  isResumedByScreen,
  type PendingAuthAction,
  resolvePendingEventReturnRoute,
  type ResumedHref,
} from '@/domain/auth/pendingAction';
import { showAppAlert } from '@/platform/feedback/alerts';
import { tryReplayUnlistedEventInviteAction } from '@/services/auth/resume/inviteReplay';
import { replayPendingAuthAction } from '@/services/auth/resume/pendingActions';

/** Loaded only for a reply, since this runs in the first script of the app. */
async function replaySceneReply({ type, payload }: PendingAuthAction): Promise<ResumedHref | null> {
  if (type !== 'send_message') return null;
  const { tryReplaySceneDmReplyAction } = await import('../messages/sceneReplyReplay');
  return tryReplaySceneDmReplyAction(payload);
}

/** Loaded only when needed, for the same reason. */
async function carryOut(action: PendingAuthAction): Promise<void> {
  if (action.isPromised) await (await import('./carryOutPendingAction')).carryOutPendingAction(action);
}

/** Takes up what the member began as a guest, and answers where it leads, if anywhere. */
export async function resumePendingAction(isCurrent: () => boolean): Promise<ResumedHref | null> {
  let route: ResumedHref | null = null;
  const { message } = await replayPendingAuthAction(async (action) => {
    if (!isCurrent()) return;
    const invite = await tryReplayUnlistedEventInviteAction(action);
    if (invite.handled && !invite.ok) throw new Error('invite_not_redeemed');
    // A screen that goes on with its own press is returned to like any other, wherever it lies.
    const eventRoute = isResumedByScreen(action) ? null : resolvePendingEventReturnRoute(action);
    route = invite.route ?? eventRoute ?? (await replaySceneReply(action));
    if (isCurrent()) await carryOut(action);
  });

  if (message && isCurrent()) showAppAlert(message);
  return route;
}
