import type { SupabaseClient } from '@supabase/supabase-js';

import { blankVideoMetadata } from './videoMetadata.ts';

type Bucket = ReturnType<SupabaseClient['storage']['from']>;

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

/** Keeps the kind of picture, and never enlarges one. */
const PHOTO_SIZE = { width: 1440, height: 1440, resize: 'contain', format: 'origin' } as const;

const LASTING_REFUSALS = [400, 404, 413, 415, 422];

/**
 * A file that is missing or cannot be read, or that a bucket refuses, will not do better next time. Storage names the
 * reason in `statusCode`: its `status` is 400 even when resizing is switched off.
 */
export function isLastingRefusal(error: unknown): boolean {
  return (
    error instanceof Error && 'statusCode' in error && LASTING_REFUSALS.includes(Number(error.statusCode))
  );
}

async function download(bucket: Bucket, path: string, transform?: typeof PHOTO_SIZE): Promise<Blob> {
  const { data, error } = await bucket.download(path, { transform });
  if (error) throw error;
  return data;
}

async function readMediaType(file: Blob): Promise<string | undefined> {
  const start = String.fromCharCode(...new Uint8Array(await file.slice(0, 16).arrayBuffer()));
  return Object.entries(SIGNATURES).find(([, signature]) => signature.test(start))?.[0];
}

async function clean(bucket: Bucket, path: string): Promise<Blob | null> {
  const original = await download(bucket, path);
  const type = await readMediaType(original);
  if (!type) return null;

  if (type.startsWith('video/')) {
    const bytes = new Uint8Array(await original.arrayBuffer());
    return blankVideoMetadata(bytes) ? new Blob([bytes], { type }) : null;
  }
  const photo = await download(bucket, path, PHOTO_SIZE);
  // Drawn anew, a GIF would stand still.
  return type === 'image/gif' ? original.slice(0, original.size, type) : photo;
}

/**
 * An upload as others may see it, or null when it is neither a picture nor a video that can be shown. Storage draws a
 * photo anew: upright, and without what the camera wrote into it, such as where it was taken. It refuses what it cannot
 * read. Rejects when another try may do better.
 */
export async function cleanMedia(bucket: Bucket, path: string): Promise<Blob | null> {
  try {
    return await clean(bucket, path);
  } catch (error) {
    if (isLastingRefusal(error)) return null;
    throw error;
  }
}
