import { getPendingResultAsync } from 'expo-image-picker';

import { addToPhotoLibrary } from '../sharing/photoLibrary';
import type { PhotoSaveOutcome } from '../sharing/shareTypes';

export type LostCapture = { save: () => Promise<PhotoSaveOutcome> };

/** What the member took while Android, short of memory, ended the app behind its camera. Answered once. */
export async function takeLostCapture(): Promise<LostCapture | null> {
  const result = await getPendingResultAsync();
  const asset = result && 'assets' in result ? result.assets?.[0] : undefined;
  // What was chosen from the gallery is still there.
  return asset && !asset.assetId ? { save: () => addToPhotoLibrary(asset.uri) } : null;
}
