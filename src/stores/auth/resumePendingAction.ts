import { singleFlight } from '@/core/async/inFlight';
import { captureAccount } from '@/core/session/account';
import {
  showsMemberName,
  isResumedByScreen,
  type PendingAuthAction,
  resolvePendingEventReturnRoute,
  type ResumedHref,
} from '@/domain/auth/pendingAction';
import { fillAddress } from '@/domain/shell/routeHref';
import { showAppAlert } from '@/platform/feedback/alerts';
import { tryReplayUnlistedEventInviteAction } from '@/services/auth/resume/inviteReplay';
import {
  getPendingAuthAction,
  delayPendingAuthActionUntilNamed,
  replayPendingAuthAction,
} from '@/services/auth/resume/pendingActions';
import { rememberReturnTarget } from '@/services/shell/navigation/returnTarget';

/** Imports the code only for a reply, because this file is part of the app's first script. */
async function replaySceneReply({ type, payload }: PendingAuthAction): Promise<ResumedHref | null> {
  if (type !== 'send_message') return null;
  const { tryReplaySceneDmReplyAction } = await import('../messages/sceneReplyReplay');
  return tryReplaySceneDmReplyAction(payload);
}

async function carryOut(action: PendingAuthAction): Promise<void> {
  if (action.isPromised) await (await import('./carryOutPendingAction')).carryOutPendingAction(action);
}

export async function resumePendingAction(isCurrent: () => boolean): Promise<ResumedHref | null> {
  let route: ResumedHref | null = null;
  const { message } = await replayPendingAuthAction(async (action) => {
    if (!isCurrent()) return;
    const invite = await tryReplayUnlistedEventInviteAction(action);
    if (invite.handled && !invite.route) throw new Error('invite_not_redeemed');
    // Some screens continue the action themselves. The return target reopens them, so they need no route here.
    const eventRoute = isResumedByScreen(action) ? null : resolvePendingEventReturnRoute(action);
    route = invite.route ?? eventRoute ?? (await replaySceneReply(action));
    if (isCurrent()) await carryOut(action);
  });

  if (message && isCurrent()) showAppAlert(message);
  return route;
}

/** Actions that can show the member's name to others wait until the new member has entered a name. */
export async function resumeActionOfNewMember(isCurrent: () => boolean): Promise<ResumedHref | null> {
  const action = await getPendingAuthAction();
  if (!action || !showsMemberName(action)) return resumePendingAction(isCurrent);
  await delayPendingAuthActionUntilNamed().catch(() => undefined);
  return resolvePendingEventReturnRoute(action);
}

export const resumeDelayedAction = singleFlight(async () => {
  const { isCurrent } = captureAccount();
  const action = await getPendingAuthAction();
  const route = action?.awaitsName && (await resumePendingAction(isCurrent));
  if (route && isCurrent()) await rememberReturnTarget(fillAddress(route.pathname, route.params));
});
