/*
 * Reduces the many flags of a live host screen to one phase, and derives the title, the button and
 * the live badge from it. Flags can be true at the same time, so the phase is found by priority:
 * problems and transitions first, then the state of an active session. The phase then selects the
 * translation keys, which keeps the texts and the badge in step.
 */
import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';

export type LiveHostUiInput = {
  errorMessage?: string | null;
  isEnding?: boolean;
  sessionEnded?: boolean;
  sessionStatus?: string | null;
  permissionsDenied?: boolean;
  isReconnecting?: boolean;
  isConnecting?: boolean;
  isPublishing?: boolean;
  isStarting?: boolean;
  isLoadingSession?: boolean;
  cameraGranted?: boolean;
  microphoneGranted?: boolean;
  hasActiveSession?: boolean;
  requirePublishedTracks?: boolean;
  cameraPublished?: boolean;
  microphonePublished?: boolean;
  roomConnected?: boolean;
};

/**
 * Each pair holds the key of the title, then the key of the button's label. Both are looked up
 * under "create.liveHost".
 */
const PHASES = {
  error: ['errorTitle', 'tryAgain'],
  ending: ['ending', 'ending'],
  ended: ['ended', 'done'],
  permissions_denied: ['permissionsTitle', 'allowAccess'],
  reconnecting: ['reconnecting', 'reconnecting'],
  connecting: ['connecting', 'connecting'],
  publishing: ['goingLive', 'publishing'],
  starting: ['startingLive', 'startingLive'],
  loading_session: ['startingLive', 'starting'],
  live: ['youreLive', 'endLive'],
  idle: ['idleTitle', 'startLive'],
} as const;

type LiveHostPhase = keyof typeof PHASES;
export type LiveHostUiState = {
  phase: LiveHostPhase;
  title: string;
  buttonLabel: string;
  canShowLiveBadge: boolean;
};

function resolvePhase(host: LiveHostUiInput): LiveHostPhase {
  // The order is the priority, and the first truthy entry wins. With both an error and an end in
  // progress, the phase is "error". A blank error message trims to an empty string and so doesn't
  // count.
  const underWay: [unknown, LiveHostPhase][] = [
    [trimToEmpty(host.errorMessage), 'error'],
    [host.isEnding, 'ending'],
    [host.sessionEnded || host.sessionStatus === 'ended', 'ended'],
    [host.permissionsDenied, 'permissions_denied'],
    [host.isReconnecting, 'reconnecting'],
    [host.isConnecting, 'connecting'],
    [host.isPublishing, 'publishing'],
    [host.isStarting, 'starting'],
    [host.isLoadingSession, 'loading_session'],
  ];
  const first = underWay.find(([applies]) => applies);
  if (first) return first[1];

  // A session without a status is taken as live. Another status, such as "removed", leads to
  // "idle".
  const isActive = host.hasActiveSession && (host.sessionStatus ?? 'live') === 'live';
  if (!isActive) return 'idle';
  // Unset permissions count as not granted, so a caller must pass both as true to get past this
  // line.
  if (!host.cameraGranted || !host.microphoneGranted) return 'permissions_denied';
  // Without this requirement, neither the tracks nor the room connection are looked at.
  if (!host.requirePublishedTracks) return 'live';
  if (!host.cameraPublished || !host.microphonePublished) return 'publishing';
  // Only an explicit false counts as disconnected. An unknown connection still gives "live".
  return host.roomConnected === false ? 'idle' : 'live';
}

export function resolveLiveHostUiState(host: LiveHostUiInput): LiveHostUiState {
  const phase = resolvePhase(host);
  const [title, buttonLabel] = PHASES[phase];
  return {
    phase,
    title: t(`create.liveHost.${title}`),
    buttonLabel: t(`create.liveHost.${buttonLabel}`),
    canShowLiveBadge: phase === 'live',
  };
}
