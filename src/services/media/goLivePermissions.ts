import type { CapturePermissions } from '@/platform/media/camera/cameraTypes';
import { capturePermissions } from '@/platform/media/camera/capturePermissions';

export type GoLivePermissions =
  | { ok: true }
  | {
      ok: false;
      reason: 'camera_denied' | 'microphone_denied';
      /** The system won't ask again, so the member must change the permission in its settings. */
      isFinal: boolean;
    };

async function ask(device: keyof CapturePermissions): Promise<GoLivePermissions> {
  const { read, request } = capturePermissions[device];
  const known = await read();
  return known.granted || (await request()).granted
    ? { ok: true }
    : { ok: false, reason: `${device}_denied`, isFinal: !known.canAskAgain };
}

export async function ensureGoLiveMediaPermissions(): Promise<GoLivePermissions> {
  const camera = await ask('camera');
  return camera.ok ? ask('microphone') : camera;
}
