import { CameraView } from 'expo-camera';
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';

import { giveBackMicrophone, isMicrophoneClosed, takeMicrophone } from '../microphone';
import type { DeviceCameraProps } from './cameraTypes';

// At this bitrate, a minute of video stays below the maximum size for uploads.
const VIDEO_BITRATE = 3_000_000;
const MAX_VIDEO_BYTES = 25 * 1024 * 1024;

export const canRecordVideo = true;
export const hasTorch = true;

export function DeviceCamera({ ref, onReady, onFailed, ...settings }: DeviceCameraProps) {
  const view = useRef<CameraView>(null);
  const needsMicrophone = settings.mode === 'video' && !settings.mute;
  const [mayOpenMicrophone, setMayOpenMicrophone] = useState(isMicrophoneClosed);
  // An iPhone's camera opens the microphone as soon as it is set to video (CameraSessionManager.swift,
  // `setCameraMode`). So set it to video only when the microphone is free.
  const mode = needsMicrophone && !mayOpenMicrophone ? 'picture' : settings.mode;

  useEffect(() => {
    if (!needsMicrophone) return undefined;
    void takeMicrophone('camera').then(() => setMayOpenMicrophone(true));
    return () => giveBackMicrophone('camera');
  }, [needsMicrophone]);

  useImperativeHandle(
    ref,
    () => ({
      takePicture: async (quality) => view.current?.takePictureAsync({ quality }),
      // Record H.264, because every phone and browser can play it and videos aren't converted later.
      record: async (maxDuration) =>
        view.current?.recordAsync({ maxDuration, maxFileSize: MAX_VIDEO_BYTES, codec: 'avc1' }),
      stopRecording: () => view.current?.stopRecording(),
    }),
    [],
  );

  return (
    <CameraView
      // On iOS, each view reports only once that it is ready (CameraView.swift, `startSessionIfNeeded`). So create a
      // new view for each camera. On Android, keep the same view, because removing the old view would stop the
      // picture of the new one (ExpoCameraView.kt, `cleanupCamera`).
      key={Platform.OS === 'ios' ? settings.facing : undefined}
      ref={view}
      {...settings}
      mode={mode}
      // The flash works only for photos, so use the torch for videos.
      enableTorch={settings.mode === 'video' && settings.flash === 'on'}
      // Without this, an iPhone with locked rotation treats a phone that is held sideways as upright
      // (CameraPhotoCapture.swift, CameraVideoRecording.swift).
      responsiveOrientationWhenOrientationLocked
      videoQuality="720p"
      videoBitrate={VIDEO_BITRATE}
      onCameraReady={onReady}
      onMountError={onFailed}
      style={StyleSheet.absoluteFill}
    />
  );
}
