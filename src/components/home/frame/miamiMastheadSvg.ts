import { MiamiEdition } from '@design/tokens/miamiEdition';

import type { ColorScheme } from '@/platform/appearance/systemAppearance';

const WIDTH = 390;
const GROUND = 120;

type Pair = readonly [number, number];
type Triple = readonly [number, number, number];

/** Left edge, width and height. */
// prettier-ignore
const BUILDINGS: readonly Triple[] = [
  [118, 14, 20], [134, 10, 30], [146, 16, 24], [164, 9, 40], [175, 15, 28], [192, 12, 46],
  [206, 18, 32], [226, 10, 52], [238, 16, 36], [256, 13, 44], [271, 17, 26], [290, 11, 38],
  [303, 18, 22], [323, 12, 32], [337, 16, 18], [355, 12, 26], [369, 21, 16],
];
/** Position and height. */
// prettier-ignore
const PALMS: readonly Pair[] = [[104, 44], [352, 50], [378, 38]];
/** The tip of each palm leaf, relative to the top of the trunk. */
// prettier-ignore
const FRONDS: readonly Pair[] = [[-15, 5], [-12, -2], [15, 5], [12, -2], [-7, 10], [8, 10]];
/** The top, left and right edges of each stripe across the sun. */
// prettier-ignore
const STRIPES: readonly Triple[] = [[88, 226, 306], [95, 228, 304], [102, 232, 300]];

const { gradients, dark, light, lavender, peach, coral, pink } = MiamiEdition;

const LOOKS = {
  dark: {
    sky: [gradients.sunset[3], gradients.tropicalMidnight[1]],
    duskOpacity: 0.4,
    sunOpacity: 0.85,
    silhouette: dark.surface,
    veil: dark.canvas,
  },
  light: {
    sky: [light.elevated, lavender],
    duskOpacity: 0.22,
    sunOpacity: 0.5,
    silhouette: lavender,
    veil: light.canvas,
  },
} as const;

function drawBuilding([left, width, height]: Triple): string {
  const step = Math.min(3, width / 4);
  const shoulders = `h${step}v-4h${step}v-2h${width - 4 * step}v2h${step}v4h${step}`;
  return `<path d="M${left} ${GROUND}v${6 - height}${shoulders}V${GROUND}z"/>`;
}

function drawPalm([x, height]: Pair): string {
  const top = GROUND - height;
  const bend = GROUND - height / 2;
  const trunk = `M${x - 1.4} ${GROUND}Q${x + 1.5} ${bend} ${x - 0.8} ${top}h1.6Q${x + 3.7} ${bend} ${x + 1.4} ${GROUND}z`;
  const fronds = FRONDS.map(
    ([dx, dy]) => `M${x} ${top}q${dx / 2} ${dy / 2 - 6} ${dx} ${dy}q${-dx / 2} ${-dy / 2 - 1} ${-dx} ${-dy}z`,
  );
  return [trunk, ...fronds].map((outline) => `<path d="${outline}"/>`).join('');
}

type Stop = readonly [offset: number, color: string, opacity?: number];

function defineGradient(name: string, direction: 'down' | 'right', ...stops: Stop[]): string {
  const end = direction === 'down' ? 'x2="0" y2="1"' : 'x2="1" y2="0"';
  const marks = stops.map(
    ([offset, color, opacity = 1]) =>
      `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`,
  );
  return `<linearGradient id="masthead-${name}" x1="0" y1="0" ${end}>${marks.join('')}</linearGradient>`;
}

const wash = (name: string) => `<rect width="${WIDTH}" height="${GROUND}" fill="url(#masthead-${name})"/>`;

/** The veil on the left keeps the header's text readable. The ground fades into the page below. */
export function miamiMastheadSvg(scheme: ColorScheme): string {
  const { sky, duskOpacity, sunOpacity, silhouette, veil } = LOOKS[scheme];
  return [
    `<svg viewBox="0 0 ${WIDTH} ${GROUND}" preserveAspectRatio="xMaxYMax slice"><defs>`,
    defineGradient('sky', 'down', [0, sky[0]], [1, sky[1]]),
    defineGradient('dusk', 'down', [0.35, pink, 0], [1, pink, duskOpacity]),
    defineGradient('sun', 'down', [0, peach], [0.5, coral], [1, pink]),
    defineGradient('veil', 'right', [0, veil, 0.86], [0.5, veil, 0.42], [1, veil, 0.1]),
    defineGradient('ground', 'down', [0.62, veil, 0], [1, veil]),
    '</defs>',
    wash('sky'),
    wash('dusk'),
    `<circle cx="266" cy="84" r="40" fill="url(#masthead-sun)" opacity="${sunOpacity}"/>`,
    ...STRIPES.map(
      ([top, left, right]) =>
        `<rect x="${left}" y="${top}" width="${right - left}" height="2.4" fill="${sky[1]}"/>`,
    ),
    `<g fill="${silhouette}">`,
    ...BUILDINGS.map(drawBuilding),
    ...PALMS.map(drawPalm),
    '</g>',
    wash('veil'),
    wash('ground'),
    '</svg>',
  ].join('');
}
