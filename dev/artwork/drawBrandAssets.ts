import { join } from 'node:path';
import sharp from 'sharp';

const OUTPUT_DIR = 'assets/brand';

/** An open ring, the O, cradling a V that points like a map pin. */
const MARK = `
  <linearGradient id="mint" gradientUnits="userSpaceOnUse" x1="-300" y1="-400" x2="300" y2="400">
    <stop offset="0" stop-color="#D6FFEC"/><stop offset=".45" stop-color="#9BFAD0"/><stop offset="1" stop-color="#3FB585"/>
  </linearGradient>
  <g fill="none" stroke="url(#mint)" stroke-linecap="round" stroke-linejoin="round">
    <path d="M 357 -144 A 385 385 0 1 1 93 -374" stroke-width="96"/>
    <path d="M -150 -105 L 0 175 L 150 -105" stroke-width="92"/>
  </g>
  <circle cx="257" cy="-286" r="54" fill="#D6FFEC"/>`;

const BACKDROP = `
  <radialGradient id="glow" cx=".5" cy=".42" r=".75">
    <stop offset="0" stop-color="#05432A"/><stop offset="1" stop-color="#000"/>
  </radialGradient>
  <rect x="-512" y="-512" width="1024" height="1024" fill="url(#glow)"/>`;

const ASSETS = [
  { file: 'icon.png', size: 1024, scale: 0.7, backdrop: BACKDROP },
  { file: 'adaptive-icon.png', size: 1024, scale: 0.56, backdrop: '' },
  { file: 'mark.png', size: 512, scale: 1.12, backdrop: '' },
  { file: 'favicon.png', size: 96, scale: 0.92, backdrop: BACKDROP },
];

async function drawBrandAssets() {
  for (const { file, size, scale, backdrop } of ASSETS) {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-512 -512 1024 1024" width="${size}" height="${size}">
      ${backdrop}<g transform="scale(${scale})">${MARK}</g></svg>`;
    await sharp(Buffer.from(svg)).png({ compressionLevel: 9 }).toFile(join(OUTPUT_DIR, file));
  }
}

void drawBrandAssets();
