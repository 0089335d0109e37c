import { trimToEmpty } from '@/core/text/trim';

export type LiveRoomConnection = 'connecting' | 'connected' | 'reconnecting' | 'disconnected' | 'failed';

export type LiveHostControllerState =
  | 'idle'
  | 'requesting_permissions'
  | 'connecting'
  | 'publishing'
  | 'live'
  | 'interrupted'
  | 'reconnecting'
  | 'ending'
  | 'ended'
  | 'failed';

type LiveHostInput = {
  active?: boolean;
  isEnding?: boolean;
  isConnecting?: boolean;
  appInterrupted?: boolean;
  cameraPublished?: boolean;
  microphonePublished?: boolean;
  permissionsGranted?: boolean;
  permissionsDenied?: boolean;
  sessionStatus?: string | null;
  errorMessage?: string | null;
  connectionState?: LiveRoomConnection;
};

/** Where a host's broadcast stands. The first rule that applies counts. */
export function resolveLiveHostControllerState(host: LiveHostInput): LiveHostControllerState {
  const { connectionState } = host;
  if (!host.active) return 'idle';
  if (host.isEnding) return 'ending';
  if (host.sessionStatus === 'ended') return 'ended';
  if (trimToEmpty(host.errorMessage)) return 'failed';
  if (connectionState === 'reconnecting') return 'reconnecting';
  if (connectionState === 'connected') {
    if (host.appInterrupted) return 'interrupted';
    return host.cameraPublished && host.microphonePublished ? 'live' : 'publishing';
  }
  if (connectionState === 'connecting' || host.isConnecting) {
    return host.permissionsGranted || host.permissionsDenied ? 'connecting' : 'requesting_permissions';
  }
  return host.permissionsDenied || connectionState === 'failed' ? 'failed' : 'idle';
}

export function shouldResumeLiveHostOnForeground(
  host: Pick<LiveHostInput, 'isConnecting' | 'isEnding' | 'sessionStatus' | 'connectionState'>,
): boolean {
  const isDown = host.connectionState === 'disconnected' || host.connectionState === 'failed';
  return isDown && !host.isConnecting && !host.isEnding && host.sessionStatus === 'live';
}

/** From then on the broadcast owns the camera, and the composer shows what it sends. */
export function shouldUseLiveKitHostPreview(state: LiveHostControllerState): boolean {
  return state !== 'idle' && state !== 'ended' && state !== 'failed';
}

export function mapComposerFacingToLiveKit(facing: string): 'user' | 'environment' {
  return facing === 'front' ? 'user' : 'environment';
}
