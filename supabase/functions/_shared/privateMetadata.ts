import { cleanGif } from './gifMetadata.ts';
import { blankVideoMetadata } from './videoMetadata.ts';

/**
 * Removes the location and other private metadata of a video or GIF. A photo is returned unchanged, because it loses
 * them when it is encoded again. Returns null if the file isn't of this type.
 */
export function removePrivateMetadata(file: ArrayBuffer, type: string): ArrayBuffer | null {
  if (type === 'image/gif') return cleanGif(file);
  if (!type.startsWith('video/')) return file;
  return blankVideoMetadata(new Uint8Array(file)) ? file : null;
}
