import { claimFile, recordVideo } from '@dev/testing/fixtures/videos';

import { blankVideoMetadata } from './videoMetadata';

test('overwrites no more bytes than the file has, even if a thousand tracks each claim the whole file', () => {
  const video = recordVideo();
  const size = 1_000_000;
  const tracks = Array.from({ length: 1000 }, () => claimFile(size));
  const file = new Uint8Array(Buffer.concat([video, ...tracks, Buffer.alloc(size)]));
  const fill = jest.spyOn(file, 'fill');

  expect(blankVideoMetadata(file)).toBe(true);

  const blanked = fill.mock.calls.reduce((sum, [, start = 0, end = 0]) => sum + end - start, 0);
  expect(blanked).toBeLessThanOrEqual(file.length);
});
