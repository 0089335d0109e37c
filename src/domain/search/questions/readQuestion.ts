import { createMemo } from '@/core/values/memory';
import { isKeyOf } from '@/core/values/read';

import { type CulinaryIntentWords, CUISINES, PLACE_STYLES, VENUE_CATEGORIES } from '../intents/culinaryWords';
import { isMisspelt, normalizeSearchText } from '../searchText';
import {
  ANYTHING,
  DAYPARTS,
  FILLERS,
  MONTHS,
  SUPPORTERS,
  TIMES,
  WATCHING,
  WEEKDAYS,
  WHEREABOUTS,
  type Wording,
} from './questionWords';
import { GENRES, PLACE_KINDS, type Subject, SUBJECTS } from './subjectWords';

const FRAME = { ...TIMES, ...DAYPARTS, ...WEEKDAYS, ...MONTHS, ...WHEREABOUTS, ...ANYTHING };
const MEANINGS = {
  ...FRAME,
  watching: WATCHING,
  supporters: SUPPORTERS,
  ...GENRES,
  ...PLACE_KINDS,
  ...SUBJECTS,
  // The first row that matches a phrase is used. Fillers are last, because many of them have a meaning in another
  // language.
  ...FILLERS,
};
export type Meaning = keyof typeof MEANINGS;

/** Unknown phrases have no meaning, and are searched as plain text. */
type Phrase = { text: string; meaning: Meaning | null };

export const isFiller = (meaning: Meaning | null) => meaning !== null && isKeyOf(FILLERS, meaning);

const MAX_WORDS = 7;
const MIN_MISSPELT_LENGTH = 6;

/** Names with a letter that isn't short for a word. Elsewhere, "w" means "with", and "k" means "que". */
const LETTER_NAME = /^(?:w hotel|[ckpqruw] st(?:reet)?|ave(?:nue)? [a-d])\b/;

/** Caches parsed queries, since a query is parsed again for each event that it is compared with. */
const rememberReading = createMemo<readonly Phrase[]>(100);

function sourceOf({ en, es, fr, pt }: Wording): string {
  return [en, es, fr, pt].join(', ').replaceAll('(', '(?:').replaceAll(', ', '|');
}

export function wordingPattern(...wordings: Wording[]): RegExp {
  return new RegExp(`\\b(?:${wordings.map(sourceOf).join('|')})\\b`);
}

const WHOLE_PHRASES = new Map(
  Object.keys(MEANINGS).flatMap((meaning) =>
    isKeyOf(MEANINGS, meaning)
      ? [[meaning, new RegExp(`^(?:${sourceOf(MEANINGS[meaning])})$`)] as const]
      : [],
  ),
);

const PHRASES = Object.values<Wording>(MEANINGS).flatMap(({ en, es, fr, pt }) =>
  [en, es, fr, pt].join(', ').split(', '),
);
/** Returns both spellings of a word. For example, "restaurants?" gives "restaurants" and "restaurant". */
const spellingsOf = (word: string) => [word.replace('?', ''), word.replace(/.\?/, '')];
/** The words that a misspelt word may be corrected to. Each of them is a whole phrase. */
const PLAIN_WORDS = PHRASES.filter((phrase) => /^[a-z]+\??$/.test(phrase))
  .flatMap(spellingsOf)
  .filter(({ length }) => length >= MIN_MISSPELT_LENGTH);
/** Ordinary words that would be corrected to others, such as "chines" to "chiens". */
const REAL_WORDS = ['center', 'chines', 'desert', 'perguntas', 'signer'];
/** Words that are never corrected, although some of them only have a meaning within a phrase. */
const KNOWN_WORDS = new Set([
  ...REAL_WORDS,
  ...(
    PHRASES.join()
      .replaceAll(' ?', '')
      .match(/[a-z]{6,}\??/g) ?? []
  ).flatMap(spellingsOf),
  // Otherwise, "comida brasileira" would be corrected to "brasileirao", the soccer league.
  ...PLACE_STYLES.flatMap(({ aliases, dishes }) => [...aliases, ...dishes]),
  ...Object.values<CulinaryIntentWords>({ ...CUISINES, ...VENUE_CATEGORIES }).flatMap(({ heads }) => heads),
]);

/** Caches the meaning of each phrase. Each keystroke only changes the last phrases. */
const rememberMeaning = createMemo<Meaning | null>(3000);

const meaningOf = (phrase: string) =>
  rememberMeaning(phrase, () => [...WHOLE_PHRASES].find(([, pattern]) => pattern.test(phrase))?.[0] ?? null);

/**
 * Extends a phrase by overlapping phrases with the same meaning. For example, "noche de juegos" and "juegos de mesa"
 * become "noche de juegos de mesa". Returns the new number of words.
 */
function extendPhrase(words: readonly string[], length: number, meaning: Meaning): number {
  const pattern = WHOLE_PHRASES.get(meaning);
  let end = length;
  for (let start = 1; start < end; start += 1) {
    for (let last = Math.min(words.length, start + MAX_WORDS); last > end; last -= 1) {
      if (pattern?.test(words.slice(start, last).join(' '))) end = last;
    }
  }
  return end;
}

/** Returns the word with each letter swapped with the next one, and with each letter doubled, except for the first. */
const listRepairs = (word: string) =>
  Array.from(word.slice(1), (letter, index) => {
    const [before, after] = [word.slice(0, index + 1), word.slice(index + 2)];
    return [before + after.slice(0, 1) + letter + after.slice(1), before + letter + letter + after];
  }).flat();

/** Doesn't correct short words, since a changed letter often makes another real word. */
function correct(word: string): string {
  if (word.length < MIN_MISSPELT_LENGTH || KNOWN_WORDS.has(word) || meaningOf(word)) return word;
  return (
    // These two slips seldom turn one real word into another. So any known word may be meant, not only the plain ones.
    listRepairs(word).find((repaired) => KNOWN_WORDS.has(repaired)) ??
    PLAIN_WORDS.find((known) => known[0] === word[0] && isMisspelt(known, word)) ??
    word
  );
}

function readFirstPhrase(words: readonly string[]): Phrase {
  const name = LETTER_NAME.exec(words.join(' '))?.[0];
  if (name) return { text: name, meaning: null };
  for (let length = Math.min(MAX_WORDS, words.length); length > 0; length -= 1) {
    const meaning = meaningOf(words.slice(0, length).join(' '));
    if (meaning) return { text: words.slice(0, extendPhrase(words, length, meaning)).join(' '), meaning };
  }
  return { text: words[0] ?? '', meaning: null };
}

function splitIntoPhrases(text: string): readonly Phrase[] {
  const words = text.split(' ').filter(Boolean).map(correct);
  const phrases: Phrase[] = [];
  while (words.length > 0) {
    const phrase = readFirstPhrase(words);
    phrases.push(phrase);
    words.splice(0, phrase.text.split(' ').length);
  }
  return phrases;
}

/** Of several phrases that begin at the same word, the longest is used. */
export const readQuestion = (text: string) => rememberReading(text, () => splitIntoPhrases(text));

export function replacePhrase(query: string, meaning: Meaning, by: string): string {
  const words = query.trim().split(/\s+/);
  for (let length = Math.min(MAX_WORDS, words.length); length > 0; length -= 1) {
    for (let start = 0; start + length <= words.length; start += 1) {
      const phrase = normalizeSearchText(words.slice(start, start + length).join(' '));
      if (meaningOf(phrase) === meaning)
        return [...words.slice(0, start), by, ...words.slice(start + length)].filter(Boolean).join(' ');
    }
  }
  return query.trim();
}

/** Returns the subject of a query. For example, "best tacos al pastor near me" gives "tacos al pastor". */
export function extractQuerySubject(text: string): string {
  const phrases = readQuestion(text);
  const isFrame = ({ meaning }: Phrase) => {
    const subject: Partial<Subject> = meaning && isKeyOf(SUBJECTS, meaning) ? SUBJECTS[meaning] : {};
    // Occasions don't change the subject. For example, any restaurant may suit a date or a dinner with children.
    const isOccasion = meaning === 'date_night' || meaning === 'family_friendly' || subject.isWish === true;
    return isFiller(meaning) || isOccasion || (meaning !== null && isKeyOf(FRAME, meaning));
  };
  const first = phrases.findIndex((phrase) => !isFrame(phrase));
  const last = phrases.findLastIndex((phrase) => !isFrame(phrase));
  return first < 0
    ? ''
    : phrases
        .slice(first, last + 1)
        .map((phrase) => phrase.text)
        .join(' ');
}
