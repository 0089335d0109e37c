/*
 * Turns the flags of a live viewer into one state to show: a phase, translated texts and whether a
 * retry is offered. The checks run from top to bottom and the first match wins, so their order is
 * the priority when several flags are set. Fields may be missing, and an empty input ends as
 * "not_live".
 */
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';

export type LiveViewerInput = {
  featureEnabled?: boolean;
  errorMessage?: string | null;
  needsSignIn?: boolean;
  sessionStatus?: string | null;
  isReconnecting?: boolean;
  isConnecting?: boolean;
  isConnected?: boolean;
  remoteTrackCount?: number;
};

type LiveViewerPhase =
  | 'error'
  | 'sign_in'
  | 'ended'
  | 'reconnecting'
  | 'connecting'
  | 'not_live'
  | 'watching'
  | 'waiting';

export type LiveViewerUiState = { phase: LiveViewerPhase; title: string; detail: string; canRetry: boolean };

export function resolveLiveViewerUiState(viewer: LiveViewerInput): LiveViewerUiState {
  const show = (phase: LiveViewerPhase, title: string, detail: string, canRetry = false) => ({
    phase,
    title,
    detail,
    canRetry,
  });
  // An undefined flag counts as enabled.
  if (viewer.featureEnabled === false)
    return show('error', t('live.state.unavailableTitle'), t('live.state.unavailableDetail'));
  if (viewer.needsSignIn) return show('sign_in', t('live.state.signInTitle'), t('live.state.signInDetail'));
  // A message of blanks counts as none, so it cannot hide a later state.
  const message = trimToNull(viewer.errorMessage);
  if (message) return show('error', t('live.state.joinFailedTitle'), message, true);
  // A missing status falls through, because it does not show that the session has ended.
  if (viewer.sessionStatus && viewer.sessionStatus !== 'live')
    return show('ended', t('live.state.endedTitle'), t('live.state.endedDetail'));
  if (viewer.isReconnecting)
    return show('reconnecting', t('live.state.reconnectingTitle'), t('live.state.reconnectingDetail'));
  if (viewer.isConnecting)
    return show('connecting', t('live.state.joiningTitle'), t('live.state.joiningDetail'));
  if (!viewer.isConnected)
    return show('not_live', t('live.state.notLiveTitle'), t('live.state.notLiveDetail'), true);
  // Connected but without remote tracks means that there is nothing to play yet.
  return (viewer.remoteTrackCount ?? 0) > 0
    ? show('watching', t('live.state.liveTitle'), t('live.state.receivingDetail'))
    : show('waiting', t('live.state.liveTitle'), t('live.state.waitingHostDetail'));
}
