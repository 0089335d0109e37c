import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';

import { type ArtworkRequest, drawArtwork } from './drawArtwork';

const OUTPUT_DIR = 'assets/images';
const BRAND_ACCENTS = ['#23C9A0', '#9BFAD0', '#2FD0FF'] as const;

/** The two pictures that the app must be able to show without a network. */
const PICTURES: Record<string, ArtworkRequest> = {
  'event-artwork-placeholder.jpg': { theme: 'city', seed: 'oravine', mood: 'night', width: 960, height: 720 },
  'welcome-crowd-background.jpg': { theme: 'concert', seed: 'welcome', width: 1600, height: 1200 },
};

async function drawPackagedPictures() {
  for (const [file, request] of Object.entries(PICTURES)) {
    await writeFile(join(OUTPUT_DIR, file), await drawArtwork({ accents: BRAND_ACCENTS, ...request }));
  }
}

void drawPackagedPictures();
