import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const PUSH_PERMISSION_COPY = localizedCopy('copy.PUSH_PERMISSION_COPY', english.PUSH_PERMISSION_COPY);

/** Explains why the app uses the camera, the microphone, the photos and the location. */
export const CAMERA_PERMISSION_COPY = localizedCopy(
  'copy.CAMERA_PERMISSION_COPY',
  english.CAMERA_PERMISSION_COPY,
);

export function getPushPermissionCopy() {
  const { title, body, enable, notNow, openSettings } = PUSH_PERMISSION_COPY;
  return { title, body, enable, notNow, openSettings };
}
