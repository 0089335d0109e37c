import type { LiveRoomConnection } from '@/domain/live/host/hostState';
import type { LiveRoomSubject } from '@/domain/live/liveRoomName';
import type { LocalVideoTrack, Room } from '@/platform/live/liveKitTypes';

export type LiveCameraFacing = 'user' | 'environment';

/** A new object is created for each change, so an earlier copy never changes. */
export type LivePublishState = {
  readonly cameraPublished: boolean;
  readonly microphonePublished: boolean;
  readonly microphoneEnabled: boolean;
};

export const NOTHING_PUBLISHED: LivePublishState = {
  cameraPublished: false,
  microphonePublished: false,
  microphoneEnabled: true,
};

/** Sends the member's camera and microphone. The message of an error is a code. */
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
  /** The id of the session that is being broadcast. */
  getSessionId(): string | null;
  /** `listener` is called after each change, without data. It reads what it needs. */
  subscribe(listener: () => void): () => void;
  disconnect(): Promise<void>;
}
