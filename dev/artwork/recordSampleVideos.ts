import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { CHROMIUM_ARGS, findChromium } from '../web/findChromium';
import { drawArtwork } from './drawArtwork';
import { FILM_FRAME, FILMS } from './films';

const OUTPUT_DIR = 'dev/sample-data/videos';
/** Large enough for close-ups. */
const PICTURE_SIZE = { width: 1600, height: 1200 };
const SECONDS_PER_SHOT = 2;

/**
 * What the camera sees at the start and at the end of each shot: the middle, and how much of the picture's height. The
 * film begins with the whole picture, which is its poster too, and ends there.
 */
const SHOTS = [
  [
    [0.5, 0.5, 1],
    [0.5, 0.48, 0.84],
  ],
  [
    [0.36, 0.5, 0.5],
    [0.64, 0.46, 0.5],
  ],
  [
    [0.76, 0.5, 1],
    [0.5, 0.5, 1],
  ],
];

interface Recording {
  picture: string;
  shots: number[][][];
  secondsPerShot: number;
  frame: { width: number; height: number };
}

/** Runs in the page: moves the camera over a picture, and answers the recording. */
async function record({ picture, shots, secondsPerShot, frame }: Recording) {
  const image = new Image();
  image.src = picture;
  await image.decode();
  const canvas = Object.assign(document.createElement('canvas'), frame);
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
  for (;;) {
    const progress = (performance.now() - startedAt) / 1000 / secondsPerShot;
    const [from = [], to = []] = shots[Math.floor(progress)] ?? [];
    if (from.length === 0) break;
    const [x = 0, y = 0, share = 0] = from.map(
      (start, index) => start + ((to[index] ?? start) - start) * (progress % 1),
    );
    const height = image.height * share;
    const width = (height * frame.width) / frame.height;
    const [left, top] = [image.width * x - width / 2, image.height * y - height / 2];
    pen?.drawImage(image, left, top, width, height, 0, 0, frame.width, frame.height);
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
    const artwork = await drawArtwork({ ...request, ...PICTURE_SIZE });
    const { codec, bytes } = await page.evaluate(record, {
      picture: `data:image/jpeg;base64,${Buffer.from(artwork).toString('base64')}`,
      shots: SHOTS,
      secondsPerShot: SECONDS_PER_SHOT,
      frame: FILM_FRAME,
    });
    await writeFile(join(OUTPUT_DIR, `${name}.mp4`), new Uint8Array(bytes));
    console.log(`${name}: ${codec}, ${bytes.length} bytes`);
  }
  await browser.close();
}

void recordSampleVideos();
