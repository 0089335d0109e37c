import { getPendingResultAsync } from 'expo-image-picker';

import { addToPhotoLibrary } from '../sharing/photoLibrary';
import type { PhotoSaveOutcome } from '../sharing/shareTypes';

export type LostCapture = { save: () => Promise<PhotoSaveOutcome> };

/** The camera's file gets a random name. What was chosen from the gallery has its own, and is still there. */
const CAMERA_FILE = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}\./i;

/** What the member took while Android, short of memory, ended the app behind its camera. Answered once. */
export async function takeLostCapture(): Promise<LostCapture | null> {
  const result = await getPendingResultAsync();
  const asset = result && 'assets' in result ? result.assets?.[0] : undefined;
  return asset && CAMERA_FILE.test(asset.fileName ?? '')
    ? { save: () => addToPhotoLibrary(asset.uri) }
    : null;
}
