/*
 * Checks how `editionTokens` recolours style sheets and whether text stays readable in the result.
 * The first tests compare tokens, tints and literals in one small sheet. The last one computes the
 * contrast of ink and surface pairs for both editions and schemes.
 */
import { OravineGlow } from '../tokens/brandPalette';
import { Colors, type ColorToken } from '../tokens/colors';
import { parseColor, withAlpha } from '../tokens/colorValue';
import { PALETTES } from '../tokens/palettes';
import { editionTokens } from './editionTokens';

const sheet = {
  card: { backgroundColor: Colors.v3Canvas, borderColor: withAlpha(Colors.v3Accent, 0.5), padding: 12 },
  photo: { backgroundColor: '#000000', color: OravineGlow.mint },
};

it('recolours tokens and their tints for the scheme, but not literals with the same value', () => {
  const light = editionTokens(sheet, 'default', 'light');

  expect(light.card).toEqual({
    backgroundColor: '#F7FCF9',
    borderColor: 'rgba(22, 122, 85, 0.5)',
    padding: 12,
  });
  // No colour in `photo` changes here, so the same object comes back instead of a copy.
  expect(light.photo).toBe(sheet.photo);
  expect(editionTokens(sheet, 'default', 'light')).toBe(light);
});

it('uses the edition’s dark colour in place of a literal brand colour, even in the light scheme', () => {
  expect(editionTokens(sheet, 'miami', 'light').photo).toEqual({
    backgroundColor: '#000000',
    color: PALETTES.miami.dark.accent,
  });
});

// Tokens are looked up by their RGB value in this palette. If two roles shared one, the later role
// would overwrite the earlier in the map, and both would get its replacement.
it('each role of the base palette has a different colour', () => {
  const values = Object.values(PALETTES.default.dark);
  expect(new Set(values).size).toBe(values.length);
});

/**
 * Relative luminance, from 0 for black to 1 for white. Alpha is ignored, and a colour that can't
 * be parsed counts as black.
 */
function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = (parseColor(color)?.rgb ?? '').split(',').map((channel) => {
    const level = Number(channel) / 255;
    return level <= 0.04045 ? level / 12.92 : ((level + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

const SURFACES: ColorToken[] = [
  'v3Canvas',
  'v3Panel',
  'v3Control',
  'v3NavBar',
  'bgSurfaceRaised',
  'ovBgGreen',
];
const INKS: ColorToken[] = [
  ...([
    'v3Text',
    'v3TextSecondary',
    'v3TextMuted',
    'v3NavInactive',
    'v3Accent',
    'ovMintSoft',
    'brandMintMuted',
  ] as const),
  ...(['neonGreen', 'neonRed', 'neonOrange', 'neonBlue', 'neonPurple'] as const),
  ...(['createPurpleLight', 'createError', 'createWarning'] as const),
];
const TEXT_PAIRS: [ink: ColorToken, surface: ColorToken][] = [
  ...INKS.flatMap((ink) => SURFACES.map((surface): [ColorToken, ColorToken] => [ink, surface])),
  ['v3OnAccent', 'v3Accent'],
  ['ovBg', 'ovMint'],
  ['v3PhotoText', 'createPurple'],
  ['v3PhotoOnAccent', 'v3PhotoAccent'],
];

it.each([
  ['default', 'dark'],
  ['default', 'light'],
  ['miami', 'dark'],
  ['miami', 'light'],
] as const)('text in the %s edition has WCAG AA contrast in the %s scheme', (edition, scheme) => {
  const colors = editionTokens(Colors, edition, scheme);
  // White on black gives (1 + 0.05) / (0 + 0.05) = 21. Dividing the larger level by the smaller
  // makes the order within a pair irrelevant.
  const unreadable = TEXT_PAIRS.filter((pair) => {
    const levels = pair.map((name) => luminance(colors[name]) + 0.05);
    return Math.max(...levels) / Math.min(...levels) < 4.5;
  });
  expect(unreadable).toEqual([]);
});
