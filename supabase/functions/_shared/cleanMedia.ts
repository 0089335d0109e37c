import type { SupabaseClient } from '@supabase/supabase-js';

import { blankVideoMetadata } from './videoMetadata.ts';

type Bucket = ReturnType<SupabaseClient['storage']['from']>;
type CleanFile = { bytes: ArrayBuffer; type: string };

/** How each kind of file begins. A name and a declared type are only claims. */
const SIGNATURES = {
  'image/jpeg': /^\xff\xd8\xff/,
  'image/png': /^\x89PNG\r\n/,
  'image/gif': /^GIF8[79]a/,
  'image/webp': /^RIFF.{4}WEBP/s,
  'image/heic': /^.{4}ftyp(hei|hev|mif|msf)/s,
  'video/quicktime': /^.{4}ftypqt /s,
  'video/x-m4v': /^.{4}ftypM4V/s,
  'video/mp4': /^.{4}ftyp(iso|mp4|avc|dash|3g|MSNV|mmp4|f4v)/s,
};

const VIDEO_NAME = /\.(mp4|mov|m4v)$/;

/** Keeps the kind of picture, and never enlarges one. */
const PHOTO_SIZE = { width: 1440, height: 1440, resize: 'contain', format: 'origin' } as const;

const LASTING_REFUSALS = [400, 404, 413, 415, 422];
/** Over the project's quota, with resizing switched off, busy, paused, or too slow. */
const PASSING_REFUSALS = [402, 403, 429, 503, 540, 544];

/** Storage names the reason in `statusCode`: its `status` is 400 even when resizing is switched off. */
const readStatusCode = (error: unknown) =>
  error instanceof Error && 'statusCode' in error ? Number(error.statusCode) : NaN;

/** A file that is missing or cannot be read, or that a bucket refuses, will not do better next time. */
export const isLastingRefusal = (error: unknown) => LASTING_REFUSALS.includes(readStatusCode(error));

/** Storage serves nobody for now, whatever the file. */
export const isPassingRefusal = (error: unknown) => PASSING_REFUSALS.includes(readStatusCode(error));

/** A `Blob` would copy a large video several times, which takes more than a hosted function may use. */
async function download(bucket: Bucket, path: string, transform?: typeof PHOTO_SIZE): Promise<ArrayBuffer> {
  const { data, error } = await bucket.download(path, { transform }).asStream();
  if (error) throw error;
  return new Response(data).arrayBuffer();
}

function readMediaType(bytes: ArrayBuffer): string | undefined {
  const start = String.fromCharCode(...new Uint8Array(bytes).subarray(0, 16));
  return Object.entries(SIGNATURES).find(([, signature]) => signature.test(start))?.[0];
}

/** Null for a file that storage can't read as a picture. */
async function drawAnew(bucket: Bucket, path: string): Promise<ArrayBuffer | null> {
  return download(bucket, path, PHOTO_SIZE).catch((error: unknown) => {
    if (isLastingRefusal(error)) return null;
    throw error;
  });
}

async function clean(bucket: Bucket, path: string): Promise<CleanFile | null> {
  // First, so that a photo isn't downloaded in vain while storage resizes nothing.
  const photo = VIDEO_NAME.test(path) ? null : await drawAnew(bucket, path);
  const original = await download(bucket, path);
  const type = readMediaType(original);

  if (type?.startsWith('video/')) {
    return blankVideoMetadata(new Uint8Array(original)) ? { bytes: original, type } : null;
  }
  if (!type || !photo) return null;
  // Drawn anew, a GIF would stand still.
  if (type === 'image/gif') return { bytes: original, type };
  return { bytes: photo, type: readMediaType(photo) ?? type };
}

/**
 * An upload as others may see it, or null when it is neither a picture nor a video that can be shown. Storage draws a
 * photo anew: upright, and without what the camera wrote into it, such as where it was taken. It refuses what it cannot
 * read. Rejects when another try may do better.
 */
export async function cleanMedia(bucket: Bucket, path: string): Promise<CleanFile | null> {
  try {
    return await clean(bucket, path);
  } catch (error) {
    if (isLastingRefusal(error)) return null;
    throw error;
  }
}
