import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { CHROMIUM_ARGS, findChromium } from '../web/findChromium';
import { drawArtwork } from './drawArtwork';
import { FILM_FRAME, FILMS } from './films';

const OUTPUT_DIR = 'dev/sample-data/videos';
const SECONDS = 4;

/** Runs in the page: moves slowly into a picture, and answers the recording. */
async function record({
  picture,
  seconds,
  width,
  height,
}: { picture: string; seconds: number } & typeof FILM_FRAME) {
  const image = new Image();
  image.src = picture;
  await image.decode();
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');

  const codec = ['avc1.42E01E', 'vp9'].find((name) =>
    MediaRecorder.isTypeSupported(`video/mp4;codecs=${name}`),
  );
  const recorder = new MediaRecorder(canvas.captureStream(15), {
    mimeType: `video/mp4;codecs=${codec}`,
    videoBitsPerSecond: 250_000,
  });
  const chunks: Blob[] = [];
  recorder.ondataavailable = ({ data }) => chunks.push(data);
  const stopped = new Promise((resolve) => (recorder.onstop = resolve));

  const startedAt = performance.now();
  recorder.start();
  while (performance.now() - startedAt < seconds * 1000) {
    const scale = 1 + (performance.now() - startedAt) / seconds / 6000;
    pen?.drawImage(
      image,
      (width - width * scale) / 2,
      (height - height * scale) / 2,
      width * scale,
      height * scale,
    );
    await new Promise(requestAnimationFrame);
  }
  recorder.stop();
  await stopped;
  return { codec, bytes: Array.from(new Uint8Array(await new Blob(chunks).arrayBuffer())) };
}

async function recordSampleVideos() {
  const browser = await chromium.launch({ executablePath: await findChromium(), args: CHROMIUM_ARGS });
  const page = await browser.newPage();
  await mkdir(OUTPUT_DIR, { recursive: true });
  for (const [name, request] of Object.entries(FILMS)) {
    const poster = await drawArtwork({ ...request, ...FILM_FRAME });
    const picture = `data:image/jpeg;base64,${Buffer.from(poster).toString('base64')}`;
    const { codec, bytes } = await page.evaluate(record, { picture, seconds: SECONDS, ...FILM_FRAME });
    await writeFile(join(OUTPUT_DIR, `${name}.mp4`), new Uint8Array(bytes));
    console.log(`${name}: ${codec}, ${bytes.length} bytes`);
  }
  await browser.close();
}

void recordSampleVideos();
