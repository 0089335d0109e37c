import * as Sharing from 'expo-sharing';
import { Share, type ShareContent } from 'react-native';

import { showSystemSheet } from '../app/systemSheets';
import { addToPhotoLibrary } from './photoLibrary';
import type { PhotoSaveOutcome, ShareSheetAnswer } from './shareTypes';

async function present(content: ShareContent): Promise<ShareSheetAnswer> {
  const { action } = await showSystemSheet(() => Share.share(content));
  return action === Share.dismissedAction ? 'dismissed' : 'shared';
}

export function presentShareSheet(content: { title?: string; message: string }): Promise<ShareSheetAnswer> {
  return present(content);
}

export async function presentPngShareSheet(uri: string, title: string): Promise<ShareSheetAnswer> {
  if (!(await Sharing.isAvailableAsync())) return present({ url: uri, title });
  await showSystemSheet(() =>
    Sharing.shareAsync(uri, { mimeType: 'image/png', UTI: 'public.png', dialogTitle: title }),
  );
  return 'shared';
}

export async function savePng(uri: string): Promise<PhotoSaveOutcome> {
  return uri.startsWith('file://') && /\.png$/i.test(uri) ? addToPhotoLibrary(uri) : 'failed';
}
