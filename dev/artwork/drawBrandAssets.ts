import { mkdir } from 'node:fs/promises';
import { dirname } from 'node:path';

import sharp from 'sharp';

const LOGOS = 'assets/brand/oravine/logos';
const MINT = 'url(#mint)';

const DEFINITIONS = `
  <linearGradient id="mint" gradientUnits="userSpaceOnUse" x1="-300" y1="-400" x2="300" y2="400">
    <stop offset="0" stop-color="#D6FFEC"/><stop offset=".45" stop-color="#9BFAD0"/><stop offset="1" stop-color="#3FB585"/>
  </linearGradient>
  <radialGradient id="night" cx=".5" cy=".42" r=".75">
    <stop offset="0" stop-color="#05432A"/><stop offset="1" stop-color="#000"/>
  </radialGradient>
  <filter id="blur" x="-20%" y="-30%" width="140%" height="160%"><feGaussianBlur stdDeviation="14"/></filter>`;

/** An open ring for the O, around a V that looks like a map pin. */
const mark = (ink = MINT, dot = '#D6FFEC') => `
  <g fill="none" stroke="${ink}" stroke-linecap="round" stroke-linejoin="round">
    <path d="M 357 -144 A 385 385 0 1 1 93 -374" stroke-width="96"/>
    <path d="M -150 -105 L 0 175 L 150 -105" stroke-width="92"/>
  </g>
  <circle cx="257" cy="-286" r="54" fill="${dot}"/>`;

/** The name drawn as lines, so that no font is needed. */
const WORDMARK = `
  <g transform="translate(-925 0)" fill="none" stroke="#9BFAD0" stroke-width="52" stroke-linecap="round" stroke-linejoin="round">
    <circle cx="110" cy="0" r="110"/>
    <path d="M 320 110 V -110 M 320 0 Q 320 -110 440 -110"/>
    <circle cx="610" cy="0" r="110"/><path d="M 720 -110 V 110"/>
    <path d="M 820 -110 L 925 110 L 1030 -110"/>
    <path d="M 1135 -110 V 110 M 1135 -205 v 1"/>
    <path d="M 1250 110 V -110 M 1250 -5 a 105 105 0 0 1 210 0 V 110"/>
    <path d="M 1560 0 H 1780 A 110 110 0 1 0 1748 78"/>
  </g>`;

const glowing = (shape: string) => `<g filter="url(#blur)" opacity=".55">${shape}</g>${shape}`;
const scaled = (scale: number, shape: string) => `<g transform="scale(${scale})">${shape}</g>`;
const backdrop = (width = 1024) =>
  `<rect x="${-width / 2}" y="-512" width="${width}" height="1024" fill="url(#night)"/>`;

const SHARE_PICTURE = `${backdrop(1952)}
  <g transform="translate(0 -130)">${scaled(0.5, glowing(mark()))}</g>
  <g transform="translate(14 270)">${scaled(0.42, glowing(WORDMARK))}</g>`;

/** Each drawing is 1024 units high and centred on the origin. */
const ASSETS: [file: string, width: number, height: number, drawing: string][] = [
  ['assets/images/app-icon-ios-1024.png', 1024, 1024, backdrop() + scaled(0.7, mark())],
  ['assets/images/android-icon-foreground.png', 1024, 1024, scaled(0.56, mark())],
  ['assets/images/android-icon-background.png', 512, 512, backdrop()],
  ['assets/images/android-icon-monochrome.png', 512, 512, scaled(0.56, mark('#FFF', '#FFF'))],
  // Android uses only the shape of this icon and colours it itself.
  ['assets/images/android-notification-icon.png', 96, 96, scaled(1.1, mark('#FFF', '#FFF'))],
  ['assets/images/splash-icon.png', 512, 512, scaled(1.12, mark())],
  ['assets/images/favicon.png', 96, 96, backdrop() + scaled(0.92, mark())],
  [`${LOGOS}/logo-oravine-ov-monogram-glow.png`, 384, 384, scaled(1.1, glowing(mark()))],
  [
    `${LOGOS}/logo-oravine-wordmark-glow.png`,
    720,
    216,
    `<g transform="translate(60 70)">${scaled(1.7, glowing(WORDMARK))}</g>`,
  ],
  ['public/og/oravine-event-default.png', 1200, 630, SHARE_PICTURE],
  ['public/og-oravine.png', 1200, 630, SHARE_PICTURE],
];

async function drawBrandAssets() {
  for (const [file, width, height, drawing] of ASSETS) {
    const span = (1024 * width) / height;
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${-span / 2} -512 ${span} 1024" width="${width}" height="${height}">
      ${DEFINITIONS}${drawing}</svg>`;
    await mkdir(dirname(file), { recursive: true });
    await sharp(Buffer.from(svg)).png({ compressionLevel: 9 }).toFile(file);
  }
}

void drawBrandAssets();
