/**
 * Names the states of the room connection, which help to decide whether a broadcast is resumed
 * when the app returns to the foreground.
 */
export type LiveRoomConnection = 'connecting' | 'connected' | 'reconnecting' | 'disconnected' | 'failed';

export function shouldResumeLiveHostOnForeground(host: {
  isConnecting?: boolean;
  isEnding?: boolean;
  sessionStatus?: string | null;
  connectionState?: LiveRoomConnection;
}): boolean {
  const isDown = host.connectionState === 'disconnected' || host.connectionState === 'failed';
  // A missing session status prevents resuming, because it must be exactly "live".
  return isDown && !host.isConnecting && !host.isEnding && host.sessionStatus === 'live';
}

export function mapComposerFacingToLiveKit(facing: string): 'user' | 'environment' {
  // Any value other than "front" selects the rear camera.
  return facing === 'front' ? 'user' : 'environment';
}
