import { useIsFocused } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';

import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import {
  markCreateCameraEntryAborted,
  markCreateCameraMounted,
  markCreateCameraPreviewReady,
} from '@/core/telemetry/cameraEntryTrace';
import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import { resolveCameraViewMode } from '@/domain/create/composer/composerFeatures';
import type { CameraComposerMode, HighlightFormat } from '@/domain/create/composer/composerModes';
import type { CameraFacing, CameraFlashMode, CameraHandle } from '@/platform/media/camera/cameraTypes';
import { capturePermissions } from '@/platform/media/camera/capturePermissions';
import { hasTorch } from '@/platform/media/camera/DeviceCamera';
import { canSavePictures } from '@/platform/media/pictureSaving';

import { waitForCameraModeReady } from './cameraReadiness';
import { capturePhotoWithFallback } from './capturePhoto';
import type { CameraComposerControllers } from './useCameraComposerControllers';
import { useCaptureIntake } from './useCaptureIntake';
import { useClipRecorder } from './useClipRecorder';
import { shouldTriggerScreenFlash, useScreenFlash } from './useScreenFlash';

const PHOTO_SETTLE_MS = 150;
const GALLERY_KINDS = { photo: 'image', video: 'video' } as const;

type ComposerCameraOptions = {
  mode: CameraComposerMode;
  highlightFormat: HighlightFormat;
  controllers: CameraComposerControllers;
  onCaptured: (media: CapturedMedia) => void;
};

async function requestMicPermission(): Promise<boolean> {
  const { microphone } = capturePermissions;
  return (await microphone.read()).granted || (await microphone.request()).granted;
}

export function useComposerCamera({ mode, highlightFormat, controllers, onCaptured }: ComposerCameraOptions) {
  const { patchFeature, runGuarded } = controllers;
  const cameraRef = useRef<CameraHandle>(null);
  const isReady = useRef(false);
  const [hasFailed, setFailed] = useState(false);
  const [facing, setFacing] = useState<CameraFacing>('back');
  const [flash, setFlash] = useState<CameraFlashMode>('off');
  const [isMuted, setMuted] = useState(false);
  const isFocused = useIsFocused();
  const { isScreenFlashVisible, withScreenFlash } = useScreenFlash();

  useEffect(() => markCreateCameraMounted(mode), [mode]);
  useEffect(() => markCreateCameraEntryAborted, []);
  const onReady = useCallback(() => {
    isReady.current = true;
    markCreateCameraPreviewReady(mode);
  }, [mode]);
  const onFailed = useCallback(() => setFailed(true), []);
  // Another app may have been using the camera, so try again when the member returns.
  useEffect(() => subscribeToForegroundReturn(() => setFailed(false)), []);

  const { accept, openGallery } = useCaptureIntake(controllers, (media) => {
    // The camera is closed while there is a capture to publish.
    isReady.current = false;
    onCaptured(media);
  });

  const { phase, recorder } = useClipRecorder({
    mode,
    getReadyCamera: () => (isReady.current ? cameraRef.current : null),
    async requestMicPermission() {
      patchFeature(mode, { error: null });
      return isMuted || requestMicPermission();
    },
    onVideoCaptured: (uri) => accept({ uri, mediaType: 'video' }, mode),
    onVideoFailed: (error) => patchFeature(mode, { error }),
  });

  // The camera is off while another screen covers this one.
  useEffect(() => {
    if (isFocused) return;
    isReady.current = false;
    recorder.cancel();
  }, [isFocused, recorder]);

  async function takePicture() {
    const isSoonReady = await waitForCameraModeReady({
      isReady: () => isReady.current,
      minDelayMs: isReady.current ? 0 : PHOTO_SETTLE_MS,
    });
    const context = { mode, cameraReady: isSoonReady, isPermitted: true };
    const take = () => capturePhotoWithFallback(cameraRef.current, context);
    return shouldTriggerScreenFlash(flash, facing) ? withScreenFlash(take) : take();
  }

  async function takePhoto() {
    if (controllers.featureStates[mode].isPreparingCapture) return;
    patchFeature(mode, { error: null, isPreparingCapture: true });
    const photo = await runGuarded(mode, 'capture_photo', takePicture).catch(() => null);
    patchFeature(mode, { isPreparingCapture: false });
    if (photo?.ok) accept({ uri: photo.uri, mediaType: 'image' }, mode);
    else
      patchFeature(mode, {
        error: canSavePictures() ? CAMERA_COMPOSER_COPY.capturePhotoFailed : t('outcomes.picturesProtected'),
      });
  }

  return {
    view: {
      ref: cameraRef,
      facing,
      // The front camera has no lamp, so the screen lights up instead.
      flash: facing === 'front' ? ('off' as const) : flash,
      mode: resolveCameraViewMode({
        selectedMode: mode,
        highlightFormat,
        isRecording: phase === 'recording',
        isPreparingRecording: phase === 'preparing',
      }),
      mute: isMuted,
      onReady,
      onFailed,
    },
    isFocused,
    hasFailed,
    flash,
    canFlash: hasTorch || facing === 'front',
    isMuted,
    toggleMicrophone: () => setMuted(!isMuted),
    toggleFlash: () => setFlash(flash === 'off' ? 'on' : 'off'),
    flip() {
      isReady.current = false;
      setFailed(false);
      setFacing(facing === 'back' ? 'front' : 'back');
    },
    isScreenFlashVisible,
    recorder,
    recordingPhase: phase,
    takePhoto: () => void takePhoto(),
    openGallery: () => void openGallery(mode === 'highlight' ? GALLERY_KINDS[highlightFormat] : undefined),
  };
}
