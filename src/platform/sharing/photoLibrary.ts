import { Asset, requestPermissionsAsync } from 'expo-media-library';

import type { PhotoSaveOutcome } from './shareTypes';

/** Adds a file on this phone to the phone's photo library. */
export async function addToPhotoLibrary(uri: string): Promise<PhotoSaveOutcome> {
  const writeOnly = true;
  if (!(await requestPermissionsAsync(writeOnly, [])).granted) return 'permission_denied';
  await Asset.create(uri);
  return 'saved';
}
