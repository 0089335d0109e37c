import { getCurrentLanguage } from '@i18n/i18n';
import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { slugify } from '@/core/text/slug';
import { escapeRegExp } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { createMemo } from '@/core/values/memory';
import { GENERATED_LOCAL_PRO_TEAMS } from '@/domain/sports/catalogs/proTeams';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

/** Other wordings, tried if the query itself doesn't match. Keys are normalized. */
const SEARCH_QUERY_ALIASES = new Map(
  Object.entries({
    nyc: 'new york',
    nj: 'new jersey',
    cdmx: 'mexico city',
    sf: 'san francisco',
    philly: 'philadelphia',
    futbol: 'soccer',
    futebol: 'soccer',
    mundial: 'world cup',
    hiphop: 'hip hop',
    edm: 'electronic',
  }),
);
/**
 * A word of the text also matches if it is part of a longer word in the query. Words shorter than this don't, because
 * "will" would then match a search for "Williamsburg".
 */
const MIN_CONTAINED_WORD_LENGTH = 6;
const MIN_MISSPELT_WORD_LENGTH = 4;
const MIN_MISSPELT_NAME_LENGTH = 6;

/** Caches normalized texts, since each keystroke compares the same texts with the query again. */
const rememberNormalized = createMemo<string>(3000);
const rememberWords = createMemo<string[]>(3000);
const rememberJoined = createMemo<string>(3000);

/**
 * Normalizes text for search. Unlike `foldWords`, this keeps every script, so that a search for "東京" doesn't become
 * empty. Accents are only removed from Latin letters.
 */
export function normalizeSearchText(text: string | null | undefined): string {
  if (!text) return '';
  return rememberNormalized(text, () =>
    text
      .toLowerCase()
      .normalize('NFD')
      .replace(/([a-z])[\u0300-\u036f]+/g, '$1')
      .normalize('NFC')
      .replace(/[^\p{L}\p{N}\p{M}]+/gu, ' ')
      .trim(),
  );
}

export function withoutRequestWords(query: string): string {
  return query
    .trim()
    .replace(/^(?:(?:find|show) me|find|looking for|search for|busco|buscar|je cherche|procuro)\s+/i, '');
}

/**
 * Returns a test that tells whether the query means the thing with a given name. The query must be the whole name, or
 * several words of it.
 */
export function createNameTest(query: string): (name: string) => boolean {
  const wanted = normalizeSearchText(query);
  const words = wanted.split(' ');
  const isIn = (nameWords: ReadonlySet<string>, word: string) =>
    nameWords.has(word) ||
    (word.length >= MIN_MISSPELT_NAME_LENGTH &&
      // Allow a typo, but not another form of the word, such as "markets" for "market".
      [...nameWords].some((own) => isMisspelt(own, word) && !own.startsWith(word) && !word.startsWith(own)));
  return (name) => {
    const called = normalizeSearchText(name);
    if (!wanted || called === wanted) return Boolean(wanted);
    const nameWords = new Set(called.split(' '));
    return words.length > 1 && words.every((word) => isIn(nameWords, word));
  };
}

export function joinSearchText(...texts: (string | null | undefined)[]): string {
  return normalizeSearchText(texts.join(' '));
}

export function anyPhrase(phrases: readonly string[], flags = ''): RegExp {
  const choices = [...phrases].sort((a, b) => b.length - a.length).map(escapeRegExp);
  return new RegExp(`\\b(?:${choices.join('|')})\\b`, flags);
}

/**
 * Whether the words differ by at most one typo: a letter that was changed, added or left out, or two neighbours that
 * were swapped, as in "halycon" for "halcyon".
 */
function hasOneTypo(word: string, wanted: string): boolean {
  let same = 0;
  while (same < word.length && word[same] === wanted[same]) same += 1;
  const [rest, wantedRest] = [word.slice(same), wanted.slice(same)];
  const [one = '', other = ''] = rest;
  return (
    rest.slice(1) === wantedRest.slice(1) ||
    rest.slice(1) === wantedRest ||
    rest === wantedRest.slice(1) ||
    other + one + rest.slice(2) === wantedRest
  );
}

export function isMisspelt(word: string, wanted: string): boolean {
  const mayBeMisspelt =
    Math.min(word.length, wanted.length) >= MIN_MISSPELT_WORD_LENGTH &&
    Math.abs(word.length - wanted.length) <= 1 &&
    // One typo can't change both the first and the last letter. This quick check rules out most words.
    (word[0] === wanted[0] || word.at(-1) === wanted.at(-1));
  return mayBeMisspelt && hasOneTypo(word, wanted);
}

const TEAM_NICKNAMES = new Set(
  GENERATED_LOCAL_PRO_TEAMS.map(({ label }) => normalizeSearchText(label).split(' ').at(-1)),
);

const wordsOf = (text: string) => rememberWords(text, () => unique(text.split(' ')));
/** Joins names that were split at an apostrophe: "o brien s" becomes "obriens", as many people write it. */
const joinNames = (text: string) =>
  rememberJoined(text, () => ` ${text}`.replace(/( [dlo]) | (?=s\b)/g, '$1'));

function holdsWord(text: string, wanted: string): boolean {
  // Don't allow typos in nicknames of teams, and match them only at the start of a word. Otherwise, "Jets" would match
  // "Nets", and "Heat" would match "theater".
  if (TEAM_NICKNAMES.has(wanted))
    return wordsOf(text).some((word) => word.startsWith(wanted) || `${word}s` === wanted);
  return (
    text.includes(wanted) ||
    joinNames(text).includes(` ${wanted}`) ||
    wordsOf(text).some(
      (word) =>
        (word.length >= MIN_CONTAINED_WORD_LENGTH && wanted.includes(word)) || isMisspelt(word, wanted),
    )
  );
}

const textAnswers = (text: string, wanted: string) =>
  wordsOf(wanted).every((wantedWord) => holdsWord(text, wantedWord));

const rememberTeamNames = createMemo<Map<string, string>>(SUPPORTED_LANGUAGES.length);

/**
 * Returns the English name of a national team, since events use that name. For example, "Maroc" also finds "Morocco".
 */
function englishTeamName(wanted: string): string | undefined {
  const names = rememberTeamNames(
    getCurrentLanguage(),
    () =>
      new Map(
        worldCupTeamMetadata2026.map(({ label }) => [
          normalizeSearchText(localizeTeamName(label)),
          normalizeSearchText(label),
        ]),
      ),
  );
  return names.get(wanted);
}

/** The word between two teams. It is ignored, so that "Hawks vs Pelicans" also finds "Hawks at Pelicans". */
const PAIRING = / (?:vs?|versus|x) /;

/** A query of just punctuation matches nothing. */
export function matchesFuzzyText(haystack: string, query: string): boolean {
  const wanted = normalizeSearchText(query);
  if (!wanted) return query.trim() === '';
  const text = normalizeSearchText(haystack);
  const alias = SEARCH_QUERY_ALIASES.get(wanted) ?? englishTeamName(wanted) ?? wanted.replace(PAIRING, ' ');
  return textAnswers(text, wanted) || (alias !== wanted && textAnswers(text, alias));
}

export function slugKey(name: string): string {
  return slugify(name);
}
