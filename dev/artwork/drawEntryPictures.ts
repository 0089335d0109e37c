import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { type ArtworkRequest, drawArtwork } from './drawArtwork';

const OUTPUT_DIR = 'assets/entry';

/** These pictures are part of the app, so that its first launch can show them without a network. */
const PICTURES: Record<string, ArtworkRequest> = {
  welcome: { theme: 'concert', seed: 'welcome', accents: ['#9BFAD0', '#3FB585', '#5AC8FA'] },
  rooftop: { theme: 'rooftop', seed: 'sign-in', mood: 'dusk' },
  city: { theme: 'city', seed: 'passport', mood: 'dusk' },
  matchday: { theme: 'fanZone', seed: 'matchday', mood: 'night' },
};

async function drawEntryPictures() {
  await mkdir(OUTPUT_DIR, { recursive: true });
  for (const [name, request] of Object.entries(PICTURES)) {
    await writeFile(join(OUTPUT_DIR, `${name}.jpg`), await drawArtwork(request));
  }
}

void drawEntryPictures();
