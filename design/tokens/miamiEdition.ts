/*
 * Gathers the Miami edition's accents, palette roles and gradients, and looks up the accent of a
 * map pin by its category.
 */
import { type CityEditionKey, type Palette, PALETTES } from './palettes';

const ACCENTS = { lavender: '#B9A2FF', peach: '#FFC29A', coral: '#FF7A6B', pink: '#FF6FB5', aqua: '#4FE0DC' };

function describeRoles({ canvas, panel, raised, text, textSecondary, accent }: Palette) {
  return { canvas, surface: panel, elevated: raised, text, textSecondary, accent };
}

export const MiamiEdition = {
  ...ACCENTS,
  dark: describeRoles(PALETTES.miami.dark),
  light: describeRoles(PALETTES.miami.light),
  gradients: {
    sunset: ['#5B2A9D', ACCENTS.pink, ACCENTS.coral, ACCENTS.peach],
    tropicalMidnight: [PALETTES.miami.dark.canvas, '#2B1659', '#0E4A63'],
  },
} as const;

const MIAMI_PIN_ACCENTS = new Map([
  ['nightlife', ACCENTS.pink],
  ['music', ACCENTS.lavender],
  ['food', ACCENTS.peach],
  ['art', ACCENTS.coral],
  ['community', ACCENTS.aqua],
]);

/** Undefined if the map's default colour applies. */
export function editionPinAccent(
  edition: CityEditionKey,
  category: string | null | undefined,
): string | undefined {
  // In the Miami edition `food` gives `#FFC29A`, but `sports` has no entry and gives undefined. So
  // does a null or empty category, and any category in another edition.
  return edition === 'miami' && category ? MIAMI_PIN_ACCENTS.get(category) : undefined;
}
