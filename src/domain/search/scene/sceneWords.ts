import { EXCEPT, RECOMMENDATION, SUPPORTERS, WATCHING } from '../questions/questionWords';
import { wordingPattern } from '../questions/readQuestion';
import { NIGHTLIFE, PLACE_KINDS } from '../questions/subjectWords';

// All patterns are for normalized text: lower case, without accents or punctuation.

const NIGHTLIFE_WORDS = wordingPattern(NIGHTLIFE.party, PLACE_KINDS.bar, PLACE_KINDS.club).source;
/**
 * Finds a phrase that excludes nightlife, such as "no bars or clubs". The group "(?=(…))\1" prevents backtracking.
 * Without it, compiling this pattern would block a browser for longer than a frame.
 */
export const NO_NIGHTLIFE = new RegExp(
  `${wordingPattern(EXCEPT).source}(?:(?=( (?:(?:or|and|nor|ni|o|ou|e|et) )?${NIGHTLIFE_WORDS}))\\1)+`,
);
export const ASKS_TO_WATCH = wordingPattern(WATCHING);
export const NAMES_SUPPORTERS = wordingPattern(SUPPORTERS);
export const ASKS_FOR_ADVICE = wordingPattern(RECOMMENDATION);

/** Regions that could be mistaken for a national team. */
export const NAMESAKES = /\bnew (?:england|mexico)\b/g;

// prettier-ignore
export const TEAM_ALIASES: Readonly<Record<string, string>> = {
  usa: 'US', usmnt: 'US', 'estados unidos': 'US', 'el tri': 'MX', brasil: 'BR', selecao: 'BR', albiceleste: 'AR', espana: 'ES',
  francia: 'FR', 'les bleus': 'FR', alemania: 'DE', inglaterra: 'GB-ENG', 'three lions': 'GB-ENG', holland: 'NL', japon: 'JP',
  marruecos: 'MA', korea: 'KR',
};
