import { Asset, requestPermissionsAsync } from 'expo-media-library';

import type { PhotoSaveOutcome } from './shareTypes';

export async function addToPhotoLibrary(uri: string): Promise<PhotoSaveOutcome> {
  const writeOnly = true;
  if (!(await requestPermissionsAsync(writeOnly, [])).granted) return 'permission_denied';
  await Asset.create(uri);
  return 'saved';
}
