import type { Ref } from 'react';

export type CameraFacing = 'front' | 'back';
export type CameraFlashMode = 'off' | 'on';
/** The kind of capture that the camera is prepared for. Phones need a moment to switch. */
type CameraViewMode = 'picture' | 'video';

export type CapturedFile = { uri: string };

export type VideoRecorder = {
  /** Resolves when the recording is stopped or has lasted `maxSeconds`. */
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
  mute: boolean;
  onReady: () => void;
  /** Must be the same function on every render. Otherwise, a browser would open the camera again each time. */
  onFailed: () => void;
}

export type CapturePermission = {
  granted: boolean;
  canAskAgain: boolean;
  /** True if the camera or microphone doesn't exist, or can't be opened. */
  isMissing?: boolean;
};

export type CapturePermissions = Record<
  'camera' | 'microphone',
  { read: () => Promise<CapturePermission>; request: () => Promise<CapturePermission> }
>;
