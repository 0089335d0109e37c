import { splitFoldedWords } from '@/core/text/fold';

/** For places with several names, or whose name is part of another place's name. */
const PATTERN_BY_PLACE_KEY: Record<string, RegExp> = {
  'nyc-new-jersey': /\b(?:new york(?! state)(?: city)?|nueva york|nyc)\b/,
  philadelphia: /\b(?:philadelphia|philly)\b/,
  'washington-dc': /\bwashington,? d\.?c\b/,
  'las-vegas': /\b(?:las )?vegas\b/,
  'minneapolis-st-paul': /\btwin cities\b/,
  'saint-paul': /\b(?:saint|st\.?) paul\b/,
  'tampa-bay': /\btampa(?: bay)?\b/,
  'mexico-city': /\b(?:mexico city|ciudad de mexico|cdmx)\b/,
  'san-jose': /\bsan jose\b(?!,? costa rica| del cabo)/,
  'valle-de-guadalupe': /\bvalle de[\s_]guadalupe\b/,
  'east-village': /\be(?:ast)?[\s.-]+village\b/,
  'west-village': /\bw(?:est)?[\s.-]+village\b/,
  'little-havana': /\b(?:little[\s-]+havana|pequena ha[bv]ana|petite havane)\b/,
  'hells-kitchen': /\bhell['’]?s kitchen\b/,
  'bed-stuy': /\b(?:bed[- ]?stuy|bedford[- ]stuyvesant)\b/,
  'roma-norte': /\b(?:roma norte|(?:la|colonia|col\.?) roma(?! sur))\b/,
  'kensington-market': /\bkensington(?: market)?\b/,
  'long-island-city': /\b(?:long island city|lic)\b/,
};

/**
 * Joins "nuevo leon" and "valle de guadalupe" in a folded text. Otherwise, the patterns of León and Guadalupe would
 * match there too.
 */
export const joinPlaceNames = (folded: string) =>
  folded.replace(/(nuevo) (?=leon\b)|(valle de) (?=guadalupe\b)/g, '$1$2_');

/** Test the pattern only on a text that was folded with `foldText`, and then with `joinPlaceNames`. */
export function buildPlacePattern(key: string, name: string): RegExp {
  return PATTERN_BY_PLACE_KEY[key] ?? new RegExp(`\\b${splitFoldedWords(name).join('[\\s.,-]+')}\\b`);
}
