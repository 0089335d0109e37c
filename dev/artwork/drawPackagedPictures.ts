import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { type ArtworkRequest, drawArtwork } from './drawArtwork';

const OUTPUT_DIR = 'assets';
const BRAND_ACCENTS = ['#23C9A0', '#9BFAD0', '#2FD0FF'] as const;

/** Pictures that the app must be able to show without a network. */
const PICTURES: Record<string, ArtworkRequest> = {
  'images/event-artwork-placeholder.jpg': {
    theme: 'city',
    seed: 'oravine',
    mood: 'night',
    accents: BRAND_ACCENTS,
    width: 960,
    height: 720,
  },
  'images/welcome-crowd-background.jpg': {
    theme: 'concert',
    seed: 'welcome',
    accents: BRAND_ACCENTS,
    width: 1600,
    height: 1200,
  },
  'travel/trip.jpg': { theme: 'coastalCity', seed: 'trip', width: 960, height: 600 },
};

async function drawPackagedPictures() {
  for (const [file, request] of Object.entries(PICTURES)) {
    await writeFile(join(OUTPUT_DIR, file), await drawArtwork(request));
  }
}

void drawPackagedPictures();
