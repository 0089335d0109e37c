import { delay } from '@/core/async/timeout';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { CameraComposerMode } from '@/domain/create/composer/composerModes';
import type { CameraHandle } from '@/platform/media/camera/cameraTypes';

import { waitForCameraModeReady } from './cameraReadiness';

const ATTEMPTS = 2;
const RETRY_DELAY_MS = 320;
const PICTURE_QUALITY = 0.85;
const SETTLE_MS = 250;

export type CameraCaptureContext = {
  mode: CameraComposerMode;
  cameraReady: boolean;
  isPermitted: boolean;
};

export type CameraCaptureResult =
  | { ok: true; uri: string }
  | { ok: false; reason: 'permission_denied' | 'not_ready' | 'failed' };

/** Retries once, because a camera that has just started may return no photo. */
export async function capturePhotoWithFallback(
  camera: CameraHandle | null,
  { mode, cameraReady, isPermitted }: CameraCaptureContext,
): Promise<CameraCaptureResult> {
  if (!isPermitted) return { ok: false, reason: 'permission_denied' };
  if (!camera) return { ok: false, reason: 'not_ready' };
  if (!cameraReady) await waitForCameraModeReady({ minDelayMs: SETTLE_MS });

  for (let attempt = 1; attempt <= ATTEMPTS; attempt += 1) {
    if (attempt > 1) await delay(RETRY_DELAY_MS);
    const picture = await camera.takePicture(PICTURE_QUALITY).catch((error: unknown) => {
      const errorName = error instanceof Error ? error.name : 'unknown';
      const data = { mode, cameraReady, attempt, errorName };
      logFeatureEvent({ feature: 'camera_composer', event: 'photo_failed', level: 'warn', data });
    });
    if (picture?.uri) return { ok: true, uri: picture.uri };
  }
  return { ok: false, reason: 'failed' };
}
