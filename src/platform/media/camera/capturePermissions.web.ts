import type { CapturePermission, CapturePermissions } from './cameraTypes';

type Device = keyof CapturePermissions;

async function read(name: Device): Promise<CapturePermission> {
  // If the browser can't tell the status, it asks when the camera or microphone is opened.
  const status = await navigator.permissions?.query({ name }).catch(() => null);
  return { granted: status?.state === 'granted', canAskAgain: status?.state !== 'denied' };
}

/** Browsers ask for the permission only when the camera or microphone is opened. */
async function request(name: Device): Promise<CapturePermission> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({
      [name === 'camera' ? 'video' : 'audio']: true,
    });
    for (const track of stream.getTracks()) track.stop();
    return { granted: true, canAskAgain: true };
  } catch (error) {
    const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
    return { granted: false, canAskAgain: false, isMissing: !isRefused };
  }
}

const permissionFor = (name: Device) => ({ read: () => read(name), request: () => request(name) });

export const capturePermissions: CapturePermissions = {
  camera: permissionFor('camera'),
  microphone: permissionFor('microphone'),
};
