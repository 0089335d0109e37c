import type { SupabaseClient } from '@supabase/supabase-js';

type Bucket = ReturnType<SupabaseClient['storage']['from']>;

/** How each kind of picture begins. A file's name and declared type are only claims. */
const PICTURES = {
  'image/jpeg': /^\xff\xd8\xff/,
  'image/png': /^\x89PNG\r\n/,
  'image/gif': /^GIF8[79]a/,
  'image/webp': /^RIFF.{4}WEBP/s,
  'image/heic': /^.{4}ftyp(hei|hev|mif|msf)/s,
};

/** Keeps the kind of picture, and never enlarges one. */
const PHOTO_SIZE = { width: 1440, height: 1440, resize: 'contain', format: 'origin' } as const;

async function download(bucket: Bucket, path: string, transform?: typeof PHOTO_SIZE): Promise<Blob> {
  const { data, error } = await bucket.download(path, { transform });
  if (error) throw error;
  return data;
}

async function readMediaType(file: Blob): Promise<string | undefined> {
  const start = String.fromCharCode(...new Uint8Array(await file.slice(0, 16).arrayBuffer()));
  return Object.entries(PICTURES).find(([, signature]) => signature.test(start))?.[0];
}

/**
 * An upload as others may see it, or null when it is none of the pictures above. Storage draws a photo anew: upright,
 * and without what the camera wrote into it, such as where it was taken. It refuses what it cannot read.
 */
export async function cleanMedia(bucket: Bucket, path: string): Promise<Blob | null> {
  const original = await download(bucket, path);
  const type = await readMediaType(original);
  if (!type) return null;

  const photo = await download(bucket, path, PHOTO_SIZE);
  // Drawn anew, a GIF would stand still.
  return type === 'image/gif' ? original.slice(0, original.size, type) : photo;
}
