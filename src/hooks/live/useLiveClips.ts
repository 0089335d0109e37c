import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import type { CameraComposerControllers } from '@/hooks/create/capture/useCameraComposerControllers';
import { useCaptureIntake } from '@/hooks/create/capture/useCaptureIntake';
import { useClipRecorder } from '@/hooks/create/capture/useClipRecorder';
import { canRecordBroadcast, createBroadcastRecorder } from '@/platform/live/broadcastRecorder';
import type { Room } from '@/platform/live/liveKitTypes';

type LiveClipsOptions = {
  room: Room | null;
  controllers: CameraComposerControllers;
  onCaptured: (media: CapturedMedia) => void;
};

export function useLiveClips({ room, controllers, onCaptured }: LiveClipsOptions) {
  const { featureStates, patchFeature } = controllers;
  const { accept, openGallery } = useCaptureIntake(controllers, onCaptured);
  const { phase, recorder } = useClipRecorder({
    mode: 'live',
    getReadyCamera: () => room && createBroadcastRecorder(room),
    // Don't ask for the microphone, because the broadcast already uses it.
    requestMicPermission: async () => true,
    onVideoCaptured: (uri) => accept({ uri, mediaType: 'video' }, 'video'),
    onVideoFailed: (error) => patchFeature('video', { error }),
  });

  return {
    canRecord: canRecordBroadcast,
    phase,
    error: featureStates.video.error ?? featureStates.gallery.error,
    isPicking: featureStates.gallery.isUploading,
    stop: recorder.stop,
    toggle() {
      patchFeature('video', { error: null });
      if (recorder.isBusy()) recorder.stop();
      else void recorder.start();
    },
    openGallery: () => void openGallery(),
  };
}
