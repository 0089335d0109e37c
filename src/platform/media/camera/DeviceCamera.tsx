import { CameraView } from 'expo-camera';
import { useEffect, useImperativeHandle, useRef } from 'react';
import { Platform, StyleSheet } from 'react-native';

import { giveBackMicrophone, takeMicrophone } from '../microphone';
import type { DeviceCameraProps } from './cameraTypes';

// A minute at this rate stays below the size that is accepted.
const VIDEO_BITRATE = 3_000_000;
const MAX_VIDEO_BYTES = 25 * 1024 * 1024;

export const canRecordVideo = true;
/** The camera at the back has a light. */
export const hasLamp = true;

/** The device's camera, filling its parent. */
export function DeviceCamera({ ref, onReady, onFailed, ...settings }: DeviceCameraProps) {
  const view = useRef<CameraView>(null);
  const hasMicrophone = settings.mode === 'video' && !settings.mute;

  useEffect(() => {
    if (!hasMicrophone) return undefined;
    void takeMicrophone('camera');
    return () => giveBackMicrophone('camera');
  }, [hasMicrophone]);

  useImperativeHandle(
    ref,
    () => ({
      takePicture: async (quality) => view.current?.takePictureAsync({ quality }),
      // Every phone and browser plays H.264, and nothing converts a video later.
      record: async (maxDuration) =>
        view.current?.recordAsync({ maxDuration, maxFileSize: MAX_VIDEO_BYTES, codec: 'avc1' }),
      stopRecording: () => view.current?.stopRecording(),
    }),
    [],
  );

  return (
    <CameraView
      // An iPhone's view tells just once that it is ready (CameraView.swift, `startSessionIfNeeded`). On Android, the view
      // that goes would stop the picture of the new one (ExpoCameraView.kt, `cleanupCamera`).
      key={Platform.OS === 'ios' ? settings.facing : undefined}
      ref={view}
      {...settings}
      // The flash lights photos only.
      enableTorch={settings.mode === 'video' && settings.flash === 'on'}
      // An iPhone whose rotation is locked otherwise takes a phone held sideways for upright (CameraPhotoCapture.swift,
      // CameraVideoRecording.swift).
      responsiveOrientationWhenOrientationLocked
      videoQuality="720p"
      videoBitrate={VIDEO_BITRATE}
      onCameraReady={onReady}
      onMountError={onFailed}
      style={StyleSheet.absoluteFill}
    />
  );
}
