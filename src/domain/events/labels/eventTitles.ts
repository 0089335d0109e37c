import { normalizeWhitespace } from './displayText';

interface TitleContext {
  venueName?: string | null;
  city?: string | null;
}

const EVENT_TITLE_ACRONYMS = new Map(
  ['DJ', 'DJs', 'EDM', 'F1', 'NYC', 'R&B', 'UFC', 'USA'].map((word) => [word.toUpperCase(), word]),
);
const EVENT_TITLE_MINOR_WORDS = new Set([
  'A',
  'AN',
  'AND',
  'AT',
  'BUT',
  'FOR',
  'IN',
  'NOR',
  'OF',
  'ON',
  'OR',
  'THE',
  'TO',
  'WITH',
]);
const GENERIC_EVENT_TITLES = new Set([
  'matchday',
  'watch party',
  'matchday watch party',
  'community watch party',
]);
const TBD_MATCHUP_PREFIX_PATTERN = /^\s*TBD\s+vs?\.?\s+TBD\b\s*[-·|:–]?\s*/i;
const TRAILING_SEPARATOR = /\s*[-·|]\s*$/;
const TITLE_WORD = /[\dA-ZÀ-ÖØ-ÞĀ-ž][\dA-ZÀ-ÖØ-ÞĀ-ž&'’]*/g;
const CAPITAL = /\p{Lu}/gu;
/** An Arabic or Japanese letter, for example. */
const LETTER_WITHOUT_CASE = /\p{Lo}/gu;
const CLAUSE_START = /(^|[:|(·!?–—]|\s-)\s*$/;

function removeTrailingLabel(title: string, label: string | null | undefined): string {
  const ending = normalizeWhitespace(label);
  if (ending.length <= 2 || title.slice(-ending.length).toLowerCase() !== ending.toLowerCase()) return title;
  const head = title.slice(0, -ending.length);
  return TRAILING_SEPARATOR.test(head) ? head.replace(TRAILING_SEPARATOR, '') : title;
}

const countMatches = (text: string, pattern: RegExp) => text.match(pattern)?.length ?? 0;

/**
 * Changes a title that is all in capitals. A single word may be a name, such as "ABBA", so it stays. Latin words in a
 * mostly Arabic or Japanese title stay too, because the rest of such a title has no capitals.
 */
function applyDisplayCasing(title: string): string {
  const otherLetters = countMatches(title, LETTER_WITHOUT_CASE);
  const isMostlyLatin =
    otherLetters === 0 ||
    (countMatches(title, CAPITAL) >= otherLetters && countMatches(title, TITLE_WORD) > 1);
  if (!title.includes(' ') || title !== title.toUpperCase() || !isMostlyLatin) return title;
  return title.replace(TITLE_WORD, (word, offset: number) => {
    const isInner = !CLAUSE_START.test(title.slice(0, offset)) && offset + word.length < title.length;
    if (isInner && EVENT_TITLE_MINOR_WORDS.has(word)) return word.toLowerCase();
    return EVENT_TITLE_ACRONYMS.get(word) ?? word.charAt(0) + word.slice(1).toLowerCase();
  });
}

export function formatEventDisplayTitle(
  rawTitle: string | null | undefined,
  context: TitleContext = {},
): string {
  const title = normalizeWhitespace(rawTitle).replace(TBD_MATCHUP_PREFIX_PATTERN, '');
  return applyDisplayCasing(removeTrailingLabel(removeTrailingLabel(title, context.venueName), context.city));
}

export function formatGenericEventTitleWithContext(
  rawTitle: string | null | undefined,
  context: TitleContext & { teamLabel?: string | null } = {},
): string {
  const title = normalizeWhitespace(rawTitle);
  if (!GENERIC_EVENT_TITLES.has(title.toLowerCase())) return title;

  const base = `${normalizeWhitespace(context.teamLabel) || 'Matchday'} watch party`;
  const venue = normalizeWhitespace(context.venueName);
  if (venue && venue.toLowerCase() !== 'venue') return `${base} at ${venue}`;
  const city = normalizeWhitespace(context.city);
  return city ? `${base} in ${city}` : base;
}
