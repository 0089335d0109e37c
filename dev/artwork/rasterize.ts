import { createHash, randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { homedir } from 'node:os';
import { join } from 'node:path';

import sharp from 'sharp';

const CACHE_DIR = join(homedir(), '.cache', 'oravine', 'artwork');

/** The result is cached on disk, because every new backend needs the same pictures. */
export async function rasterize(svg: string): Promise<Buffer> {
  const file = join(CACHE_DIR, `${createHash('sha1').update(svg).digest('hex')}.jpg`);
  const kept = await readFile(file).catch(() => undefined);
  if (kept) return kept;

  const picture = await sharp(Buffer.from(svg)).jpeg({ quality: 80 }).toBuffer();
  // If the cache can't be written, the next run is only slower.
  await keep(file, picture).catch(() => undefined);
  return picture;
}

async function keep(file: string, picture: Buffer) {
  const draft = `${file}.${randomUUID()}`;
  await mkdir(CACHE_DIR, { recursive: true });
  await writeFile(draft, picture);
  await rename(draft, file);
}
