import type { PhotoSaveOutcome, ShareSheetAnswer } from './shareTypes';

const FILE_NAME = 'oravine.png';

/** Rejects in a browser without a share sheet. */
async function present(data: ShareData): Promise<ShareSheetAnswer> {
  try {
    await navigator.share(data);
    return 'shared';
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed';
    throw error;
  }
}

export function presentShareSheet({
  title,
  message,
}: {
  title?: string;
  message: string;
}): Promise<ShareSheetAnswer> {
  return present({ title, text: message });
}

export async function presentPngShareSheet(uri: string, title: string): Promise<ShareSheetAnswer> {
  const picture = await (await fetch(uri)).blob();
  return present({ title, files: [new File([picture], FILE_NAME, { type: 'image/png' })] });
}

/** Downloads the picture, because a browser has no photo library. */
export async function savePng(uri: string): Promise<PhotoSaveOutcome> {
  if (!uri.startsWith('data:image/png')) return 'failed';
  Object.assign(document.createElement('a'), { href: uri, download: FILE_NAME }).click();
  return 'saved';
}
