import type { CapturePermissions } from '@/platform/media/camera/cameraTypes';
import { capturePermissions } from '@/platform/media/camera/capturePermissions';

export type GoLivePermissions = { ok: true } | { ok: false; reason: 'camera_denied' | 'microphone_denied' };

const isAllowed = async ({ read, request }: CapturePermissions['camera']) =>
  (await read()).granted || (await request()).granted;

/** Asks for what is missing. Without a camera, the microphone is not asked for. */
export async function ensureGoLiveMediaPermissions(): Promise<GoLivePermissions> {
  if (!(await isAllowed(capturePermissions.camera))) return { ok: false, reason: 'camera_denied' };
  if (!(await isAllowed(capturePermissions.microphone))) return { ok: false, reason: 'microphone_denied' };
  return { ok: true };
}
