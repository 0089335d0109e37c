import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import {
  GO_LIVE_CLIP_MAX_DURATION_SEC,
  SCENE_CLIP_MAX_DURATION_SEC,
} from '@/domain/create/composer/capturedMedia';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import type { VideoRecorder } from '@/platform/media/camera/cameraTypes';
import { canRecordVideo } from '@/platform/media/camera/DeviceCamera';

import { waitForCameraModeReady } from './cameraReadiness';

type RecordingFailure = 'permission_denied' | 'not_ready' | 'missing_uri' | 'unsupported' | 'failed';
export type RecorderPhase = 'idle' | 'preparing' | 'recording';

export type ClipRecorderOptions = {
  mode: CameraComposerMode;
  getReadyCamera: () => VideoRecorder | null;
  requestMicPermission: () => Promise<boolean>;
  onVideoCaptured: (uri: string) => void;
  onVideoFailed: (message: string) => void;
};

export function resolveCreateClipRecordMaxDuration(mode: CameraComposerMode): number {
  return mode === 'live' ? GO_LIVE_CLIP_MAX_DURATION_SEC : SCENE_CLIP_MAX_DURATION_SEC;
}

export function resolveRecordingUserMessage(reason: RecordingFailure): string {
  return reason === 'failed' ? CAMERA_COMPOSER_COPY.recordClipFailed : t(`create.recording.${reason}`);
}

export function createClipRecorder(
  options: ClipRecorderOptions,
  onPhaseChange: (phase: RecorderPhase) => void,
) {
  let latest = options;
  type Attempt = { camera?: VideoRecorder };
  let current: Attempt | null = null;

  const getCamera = () => latest.getReadyCamera();
  const fail = (reason: RecordingFailure) => latest.onVideoFailed(resolveRecordingUserMessage(reason));

  async function findObstacle(): Promise<RecordingFailure | null> {
    if (!canRecordVideo) return 'unsupported';
    if (!(await latest.requestMicPermission())) return 'permission_denied';
    return (await waitForCameraModeReady({ isReady: () => getCamera() !== null })) ? null : 'not_ready';
  }

  async function start(): Promise<void> {
    if (current) return;
    const attempt: Attempt = {};
    current = attempt;
    onPhaseChange('preparing');
    try {
      const obstacle = await findObstacle();
      if (current !== attempt) return;
      const camera = getCamera();
      if (obstacle || !camera) return fail(obstacle ?? 'not_ready');

      attempt.camera = camera;
      onPhaseChange('recording');
      const clip = await camera.record(resolveCreateClipRecordMaxDuration(latest.mode));
      if (current !== attempt) return;
      if (clip?.uri) latest.onVideoCaptured(clip.uri);
      else fail('missing_uri');
    } catch {
      if (current === attempt) fail('failed');
    } finally {
      if (current === attempt) {
        current = null;
        onPhaseChange('idle');
      }
    }
  }

  function cancel(): void {
    if (!current) return;
    const { camera } = current;
    current = null;
    onPhaseChange('idle');
    camera?.stopRecording();
  }

  return {
    configure: (next: ClipRecorderOptions) => void (latest = next),
    start,
    cancel,
    isBusy: () => current !== null,
    stop: () => (current?.camera ? current.camera.stopRecording() : cancel()),
  };
}
