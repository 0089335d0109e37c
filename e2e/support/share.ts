import { readFile } from 'node:fs/promises';

import type { Page } from '@playwright/test';
import jsQR from 'jsqr';

export async function saveSharePicture(page: Page, view: 'flyer' | 'qr'): Promise<Buffer> {
  await page.getByTestId(`share-view-${view}`).click();
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByTestId('share-save_image').click(),
  ]);
  return readFile(await download.path());
}

export function readPngSize(png: Buffer): { width: number; height: number } {
  if (png.toString('latin1', 1, 4) !== 'PNG') throw new Error('The file is not a PNG');
  return { width: png.readUInt32BE(16), height: png.readUInt32BE(20) };
}

export async function decodeQr(page: Page, png: Buffer): Promise<string | undefined> {
  const side = 400;
  const pixels = await page.evaluate(
    async ({ base64, size }) => {
      const picture = new Image();
      picture.src = `data:image/png;base64,${base64}`;
      await picture.decode();
      const canvas = new OffscreenCanvas(size, size).getContext('2d');
      canvas?.drawImage(picture, 0, 0, size, size);
      return canvas?.getImageData(0, 0, size, size).data ?? [];
    },
    { base64: png.toString('base64'), size: side },
  );
  return jsQR(new Uint8ClampedArray(pixels), side, side)?.data;
}
