import { singleFlight } from '@/core/async/inFlight';
import { captureAccount } from '@/core/session/account';
import {
  isDoneByName,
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
  keepPendingAuthActionForName,
  replayPendingAuthAction,
} from '@/services/auth/resume/pendingActions';
import { rememberReturnTarget } from '@/services/shell/navigation/returnTarget';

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
    if (invite.handled && !invite.route) throw new Error('invite_not_redeemed');
    // A screen that goes on with its own press is returned to like any other, wherever it lies.
    const eventRoute = isResumedByScreen(action) ? null : resolvePendingEventReturnRoute(action);
    route = invite.route ?? eventRoute ?? (await replaySceneReply(action));
    if (isCurrent()) await carryOut(action);
  });

  if (message && isCurrent()) showAppAlert(message);
  return route;
}

/** For someone who has yet to give their name: what others hear of waits for it. Answers as above. */
export async function resumeNewcomersAction(isCurrent: () => boolean): Promise<ResumedHref | null> {
  const action = await getPendingAuthAction();
  if (!action || !isDoneByName(action)) return resumePendingAction(isCurrent);
  await keepPendingAuthActionForName().catch(() => undefined);
  return resolvePendingEventReturnRoute(action);
}

/** Does what waited for a newcomer's name, and keeps where it leads for when they reach the tabs. */
export const resumeKeptAction = singleFlight(async () => {
  const { isCurrent } = captureAccount();
  const action = await getPendingAuthAction();
  const route = action?.awaitsName && (await resumePendingAction(isCurrent));
  if (route && isCurrent()) await rememberReturnTarget(fillAddress(route.pathname, route.params));
});
