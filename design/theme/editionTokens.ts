import { isKeyOf, isRecord } from '@/core/values/read';
import type { ColorScheme } from '@/platform/appearance/systemAppearance';

import { OravineGlow } from '../tokens/brandPalette';
import { parseColor, withAlpha } from '../tokens/colorValue';
import { type CityEditionKey, type Palette, PALETTES } from '../tokens/palettes';

type Replacements = ReadonlyMap<string | undefined, string>;

/** For each role, the RGB value in one palette and the colour in the other palette. */
function pairRoles(from: Palette, to: Palette): [string | undefined, string][] {
  return Object.entries(from).map(([role, color]) => [
    parseColor(color)?.rgb,
    isKeyOf(to, role) ? to[role] : color,
  ]);
}

/** How an edition replaces brand colours that are written as literals. */
function listLiteralReplacements(edition: CityEditionKey): Replacements {
  if (edition === 'default') return new Map();

  const { dark, light } = PALETTES[edition];
  const replacements = new Map([
    ...pairRoles(PALETTES.default.light, light),
    ...pairRoles(PALETTES.default.dark, dark),
    [parseColor(OravineGlow.bgSoft)?.rgb, dark.canvas],
    [parseColor(OravineGlow.greenMuted)?.rgb, dark.textMuted],
    [parseColor(OravineGlow.dim)?.rgb, dark.textMuted],
    // The near-black that darkens photos behind a title.
    ['1,6,5', dark.canvas],
  ]);
  // Never replace black and white. They are used for shadows, letterboxes and text on photos, and aren't brand colours.
  replacements.delete('0,0,0');
  replacements.delete('255,255,255');
  return replacements;
}

function createLook(edition: CityEditionKey, scheme: ColorScheme) {
  return {
    tokens: new Map(pairRoles(PALETTES.default.dark, PALETTES[edition][scheme])),
    literals: listLiteralReplacements(edition),
    tables: new WeakMap<object, object>(),
  };
}

const looks = new Map<string, ReturnType<typeof createLook>>();

function getLook(edition: CityEditionKey, scheme: ColorScheme) {
  const name = `${edition}:${scheme}`;
  const look = looks.get(name) ?? createLook(edition, scheme);
  looks.set(name, look);
  return look;
}

/**
 * Replaces a colour for the current edition and scheme. Tokens follow both, brand literals follow only the edition, and
 * other colours stay unchanged.
 */
export function editionColor(color: string, edition: CityEditionKey, scheme: ColorScheme): string {
  const value = parseColor(color);
  if (!value) return color;

  const { tokens, literals } = getLook(edition, scheme);
  const replacement = (value.isToken ? tokens : literals).get(value.rgb);
  if (!replacement) return color;
  return value.alpha === 1 ? replacement : withAlpha(replacement, value.alpha);
}

/**
 * Applies `editionColor` to every colour of a table or style sheet. The result is cached for each edition and scheme.
 */
export function editionTokens<Table extends object>(
  table: Table,
  edition: CityEditionKey,
  scheme: ColorScheme,
): Table;
export function editionTokens(table: object, edition: CityEditionKey, scheme: ColorScheme): object {
  const { tables } = getLook(edition, scheme);
  const cached = tables.get(table);
  if (cached) return cached;

  const recolor = (value: unknown) => {
    if (typeof value === 'string') return editionColor(value, edition, scheme);
    return isRecord(value) ? editionTokens(value, edition, scheme) : value;
  };
  const entries = Object.entries(table);
  const recolored = entries.map(([name, value]) => [name, recolor(value)]);
  const isChanged = recolored.some(([, value], index) => value !== entries[index]?.[1]);

  const result: object = isChanged ? Object.fromEntries(recolored) : table;
  tables.set(table, result);
  return result;
}
