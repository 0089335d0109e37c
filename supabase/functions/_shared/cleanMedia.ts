import type { SupabaseClient } from '@supabase/supabase-js';

import { removePrivateMetadata } from './privateMetadata.ts';

type Bucket = ReturnType<SupabaseClient['storage']['from']>;
type CleanFile = { bytes: ArrayBuffer; type: string };

/** The first bytes of each kind of file. A file's name and declared type can't be trusted. */
const SIGNATURES = {
  'image/jpeg': /^\xff\xd8\xff/,
  'image/png': /^\x89PNG\r\n/,
  'image/gif': /^GIF8[79]a/,
  'image/webp': /^RIFF.{4}WEBP/s,
  'image/heic': /^.{4}ftyp(hei|hev|mif|msf)/s,
  'video/quicktime': /^.{4}ftypqt /s,
  'video/x-m4v': /^.{4}ftypM4V/s,
  // Each maker of cameras has its own name for this kind of file.
  'video/mp4': /^.{4}ftyp/s,
};

const VIDEO_NAME = /\.(mp4|mov|m4v)$/;

/** Storage keeps the picture's format, and doesn't enlarge small pictures. */
const PHOTO_SIZE = { width: 1440, height: 1440, resize: 'contain', format: 'origin' } as const;

const PERMANENT_REFUSALS = [400, 404, 413, 415, 422];
/** The project is over its quota, busy, paused or too slow, or resizing is switched off. */
const TEMPORARY_REFUSALS = [402, 403, 429, 503, 540, 544];

/** Storage gives the reason in `statusCode`. The error's `status` is 400 even if resizing is switched off. */
const readStatusCode = (error: unknown) =>
  error instanceof Error && 'statusCode' in error ? Number(error.statusCode) : NaN;

/** True if a retry can't help: the file is missing or unreadable, or the bucket refuses it. */
export const isPermanentRefusal = (error: unknown) => PERMANENT_REFUSALS.includes(readStatusCode(error));

export const isTemporaryRefusal = (error: unknown) => TEMPORARY_REFUSALS.includes(readStatusCode(error));

/**
 * Reads a stream, because a `Blob` would copy a large video several times. The copies would need more memory than a
 * hosted function has.
 */
async function download(bucket: Bucket, path: string, transform?: typeof PHOTO_SIZE): Promise<ArrayBuffer> {
  const { data, error } = await bucket.download(path, { transform }).asStream();
  if (error) throw error;
  return new Response(data).arrayBuffer();
}

function readMediaType(bytes: ArrayBuffer): string | undefined {
  const start = String.fromCharCode(...new Uint8Array(bytes).subarray(0, 16));
  return Object.entries(SIGNATURES).find(([, signature]) => signature.test(start))?.[0];
}

/** Null if storage can't read the file as a picture. */
async function resizePhoto(bucket: Bucket, path: string): Promise<ArrayBuffer | null> {
  return download(bucket, path, PHOTO_SIZE).catch(async (error: unknown) => {
    if (!isPermanentRefusal(error)) throw error;
    // Storage also answers 404 or 422 if its image service lost the connection to the file. Then a retry helps, unless
    // the file is really missing.
    if (![404, 422].includes(readStatusCode(error))) return null;
    await download(bucket, path);
    throw new Error('The image service could not fetch the file.', { cause: error });
  });
}

async function clean(bucket: Bucket, path: string): Promise<CleanFile | null> {
  // Resize the photo first, so that the original isn't downloaded for nothing while resizing isn't available.
  const photo = VIDEO_NAME.test(path) ? null : await resizePhoto(bucket, path);
  const original = await download(bucket, path);
  const type = readMediaType(original);

  // Keep the original of a video or GIF. Storage can't resize a video, and a resized GIF wouldn't be animated.
  if (type?.startsWith('video/') || (photo && type === 'image/gif')) {
    const bytes = removePrivateMetadata(original, type);
    return bytes && { bytes, type };
  }
  if (!type || !photo) return null;
  return { bytes: photo, type: readMediaType(photo) ?? type };
}

/**
 * Returns an upload without private metadata, or null if it isn't a picture or video that can be shown. For a photo
 * that isn't a GIF, storage creates a new file. The new photo is upright and has no camera data, such as the place where
 * it was taken. Throws if a retry may help.
 */
export async function cleanMedia(bucket: Bucket, path: string): Promise<CleanFile | null> {
  try {
    return await clean(bucket, path);
  } catch (error) {
    if (isPermanentRefusal(error)) return null;
    throw error;
  }
}
