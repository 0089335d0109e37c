import type { LiveRoomConnection } from '@/domain/live/host/hostState';
import type { LiveRoomSubject } from '@/domain/live/liveRoomName';
import type { LocalVideoTrack, Room } from '@/platform/live/liveKitTypes';

export type LiveCameraFacing = 'user' | 'environment';

export type LivePublishState = {
  readonly cameraPublished: boolean;
  readonly microphonePublished: boolean;
  /** False also while the microphone is silent. */
  readonly microphoneEnabled: boolean;
  /** The host hasn't muted the microphone, but it picks up no sound. */
  readonly microphoneSilent: boolean;
};

export const NOTHING_PUBLISHED: LivePublishState = {
  cameraPublished: false,
  microphonePublished: false,
  microphoneEnabled: true,
  microphoneSilent: false,
};

/**
 * The methods that start a broadcast, up to `publishMicrophone`, reject with an error whose message is a code, such as
 * `live_streaming_not_configured`.
 */
export interface LiveStreamingService {
  readonly providerId: 'livekit' | 'unavailable';
  createSession(subject: LiveRoomSubject): Promise<{ sessionId: string; roomName: string }>;
  getJoinToken(sessionId: string): Promise<string>;
  connect(token: string): Promise<void>;
  publishCamera(): Promise<void>;
  publishMicrophone(): Promise<void>;
  setMicrophoneEnabled(enabled: boolean): Promise<void>;
  setFacingMode(facing: LiveCameraFacing): void;
  switchCamera(): Promise<void>;
  getFacingMode(): LiveCameraFacing;
  getConnectionState(): LiveRoomConnection;
  getPublishState(): LivePublishState;
  getLocalVideoTrack(): LocalVideoTrack | null;
  getRoom(): Room | null;
  getSessionId(): string | null;
  subscribe(listener: () => void): () => void;
  disconnect(): Promise<void>;
}
