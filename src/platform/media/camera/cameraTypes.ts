import type { Ref } from 'react';

export type CameraFacing = 'front' | 'back';
export type CameraFlashMode = 'off' | 'on';
/** What the camera is set up to take. A phone needs a moment to change it. */
type CameraViewMode = 'picture' | 'video';

export type CapturedFile = { uri: string };

export type VideoRecorder = {
  /** Answers once the recording is stopped or has lasted this long. */
  record: (maxSeconds: number) => Promise<CapturedFile | undefined>;
  stopRecording: () => void;
};

export type CameraHandle = VideoRecorder & {
  takePicture: (quality: number) => Promise<CapturedFile | undefined>;
};

export interface DeviceCameraProps {
  ref: Ref<CameraHandle>;
  facing: CameraFacing;
  flash: CameraFlashMode;
  mode: CameraViewMode;
  /** Records no sound. */
  mute: boolean;
  /** Keep both stable. */
  onReady: () => void;
  onFailed: () => void;
}

export type CapturePermission = {
  granted: boolean;
  canAskAgain: boolean;
  /** There is no such device to permit. */
  isMissing?: boolean;
};

/** Reads or asks for what a capture needs. */
export type CapturePermissions = Record<
  'camera' | 'microphone',
  { read: () => Promise<CapturePermission>; request: () => Promise<CapturePermission> }
>;
