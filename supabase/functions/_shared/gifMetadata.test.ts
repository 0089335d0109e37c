import sharp from 'sharp';

import { animate, takePhoto } from '@dev/testing/fixtures/photos';

import { cleanGif } from './gifMetadata';

const describe = async (file: Uint8Array) => {
  const gif = sharp(file, { animated: true });
  const { pages, loop, delay } = await gif.metadata();
  return { pages, loop, delay, pixels: await gif.raw().toBuffer() };
};

test('a GIF plays as before, but contains nothing else', async () => {
  const original = await animate('40.7128 N');
  const cleaned = new Uint8Array(cleanGif(original.buffer) ?? []);

  expect(Buffer.from(cleaned).includes('40.7128 N')).toBe(false);
  expect(await describe(cleaned)).toEqual(await describe(original));
  expect(await describe(original)).toMatchObject({ pages: 3, loop: 3, delay: [100, 200, 300] });
});

test('a photo, and a GIF without a picture, are refused', async () => {
  expect(cleanGif((await takePhoto()).buffer)).toBeNull();
  expect(cleanGif((await animate('')).buffer.slice(0, 40))).toBeNull();
});
