import { Camera } from 'expo-camera';

import type { CapturePermissions } from './cameraTypes';

export const capturePermissions: CapturePermissions = {
  camera: { read: Camera.getCameraPermissionsAsync, request: Camera.requestCameraPermissionsAsync },
  microphone: {
    read: Camera.getMicrophonePermissionsAsync,
    request: Camera.requestMicrophonePermissionsAsync,
  },
};
