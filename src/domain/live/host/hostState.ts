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

export function shouldResumeLiveHostOnForeground(
  host: Pick<LiveHostInput, 'isConnecting' | 'isEnding' | 'sessionStatus' | 'connectionState'>,
): boolean {
  const isDown = host.connectionState === 'disconnected' || host.connectionState === 'failed';
  return isDown && !host.isConnecting && !host.isEnding && host.sessionStatus === 'live';
}

export function mapComposerFacingToLiveKit(facing: string): 'user' | 'environment' {
  return facing === 'front' ? 'user' : 'environment';
}
