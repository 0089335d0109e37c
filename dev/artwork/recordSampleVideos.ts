import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';

import sharp from 'sharp';

import { drawArtwork } from './drawArtwork';
import { FILM_FRAME, FILMS } from './films';

const OUTPUT_DIR = 'dev/sample-data/videos';
/** Large enough for close-ups. */
const PICTURE_SIZE = { width: 1600, height: 1200 };
const FRAMES_PER_SECOND = 24;
const SECONDS_PER_SHOT = 2;

/** One film has sound, because browsers treat silent videos differently. It is a slow drum beat. */
const BEAT = {
  film: 'concert',
  sound: 'aevalsrc=0.3*sin(2*PI*60*t)*exp(-9*mod(t\\,0.5)):s=22050:d=6',
};

type View = readonly [x: number, y: number, share: number];

/**
 * The camera's view at the start and at the end of each shot: its centre, and its share of the picture's height. A film
 * starts and ends with the view that its poster shows.
 */
const SHOTS: readonly (readonly [from: View, to: View])[] = [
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

function crop([x, y, share]: View) {
  const height = Math.round(PICTURE_SIZE.height * share);
  const width = Math.round((height * FILM_FRAME.width) / FILM_FRAME.height);
  const left = Math.round(PICTURE_SIZE.width * x - width / 2);
  const top = Math.round(PICTURE_SIZE.height * y - height / 2);
  return { left, top, width, height };
}

function startEncoder(name: string) {
  const { width, height } = FILM_FRAME;
  const input = `-f rawvideo -pix_fmt rgb24 -s ${width}x${height} -r ${FRAMES_PER_SECOND} -i -`;
  const sound = name === BEAT.film ? `-f lavfi -i ${BEAT.sound} -c:a aac -b:a 32k` : '';
  const output = '-fflags +bitexact -c:v libx264 -preset veryslow -crf 27 -pix_fmt yuv420p';
  const options = `-y -loglevel error ${input} ${sound} ${output}`.split(' ').filter(Boolean);
  return spawn('ffmpeg', [...options, join(OUTPUT_DIR, `${name}.mp4`)], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
}

/** Needs ffmpeg. */
async function recordSampleVideos() {
  await mkdir(OUTPUT_DIR, { recursive: true });
  for (const [name, request] of Object.entries(FILMS)) {
    const { data, info } = await sharp(await drawArtwork({ ...request, ...PICTURE_SIZE }))
      .raw()
      .toBuffer({ resolveWithObject: true });
    const encoder = startEncoder(name);
    for (const [[fromX, fromY, fromShare], [toX, toY, toShare]] of SHOTS) {
      for (let frame = 0; frame < FRAMES_PER_SECOND * SECONDS_PER_SHOT; frame++) {
        const progress = frame / (FRAMES_PER_SECOND * SECONDS_PER_SHOT - 1);
        const between = (from: number, to: number) => from + (to - from) * progress;
        const view = crop([between(fromX, toX), between(fromY, toY), between(fromShare, toShare)]);
        const { width, height } = FILM_FRAME;
        encoder.stdin.write(
          await sharp(data, { raw: info }).extract(view).resize(width, height).raw().toBuffer(),
        );
      }
    }
    encoder.stdin.end();
    await once(encoder, 'close');
  }
}

void recordSampleVideos();
