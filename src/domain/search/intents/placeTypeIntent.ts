import { foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase } from '@/core/text/words';

import { wordingPattern } from '../questions/readQuestion';
import { PLACE_KINDS } from '../questions/subjectWords';
import { CULINARY_FESTIVAL_PATTERN, PLACE_STYLES } from './culinaryWords';

type PlaceKind = 'bar' | 'restaurant' | 'club' | 'cafe';

export interface PlaceTypeSearchIntent {
  style: string;
  kind: PlaceKind;
  searchTerms: readonly string[];
}

export interface DescribedSearchPlace {
  name: string;
  venueType?: string | null;
  placeCategory?: string | null;
  tags?: readonly string[] | null;
}

const KIND_WORDS: Record<PlaceKind, RegExp> = {
  bar: /\b(?:bars?|bares|pubs?|lounges?|tapas|tabernas?)\b/,
  restaurant: /\b(?:restaurante?s?|bistros?|tapas|tabernas?|cuisine|food|comida|cocina|culinaria|grill)\b/,
  club: /\b(?:(?:night)?clubs?|discotecas?)\b/,
  cafe: /\b(?:cafes?|cafeterias?|coffee)\b/,
};
const NAMES_RESTAURANT = wordingPattern(PLACE_KINDS.restaurant);
const SPANISH_NAME = /\b(?:tapas|paella|jamon|spanish (?:bar|restaurant|cuisine|food))\b/;
// Places with one of these words in their name aren't Spanish, even if the name also contains "tapas".
const OTHER_CUISINE = /\b(?:mexican|peruvian|portuguese|italian|brazilian|colombian)\b/;

const withPlurals = (terms: readonly string[]) => terms.flatMap((term) => [term, `${term}s`]);

function kindAskedFor(text: string): PlaceKind | null {
  if (KIND_WORDS.bar.test(text) || /\bbare\b/.test(text)) return 'bar';
  if (NAMES_RESTAURANT.test(text)) return 'restaurant';
  if (/\b(?:food|comida|cocina|cuisine|culinaria)\b/.test(text) && !CULINARY_FESTIVAL_PATTERN.test(text))
    return 'restaurant';
  if (KIND_WORDS.club.test(text)) return 'club';
  return /\b(?:cafes?|cafeterias?)\b/.test(text) ? 'cafe' : null;
}

export function foldPlace({ name, venueType, placeCategory, tags }: DescribedSearchPlace) {
  return {
    name: foldWords(name),
    type: foldWords([venueType, placeCategory].join(' ')),
    tags: (tags ?? []).map((tag) => foldWords(tag)),
  };
}

export function parsePlaceTypeSearchIntent(query: string): PlaceTypeSearchIntent | null {
  const text = foldWords(query);
  const kind = kindAskedFor(text);
  const style = PLACE_STYLES.find(({ aliases }) => containsAnyWholePhrase(text, withPlurals(aliases)));
  return kind && style ? { style: style.id, kind, searchTerms: style.venueTerms } : null;
}

export function matchesPlaceTypeSearchIntent(
  place: DescribedSearchPlace,
  { style, kind }: PlaceTypeSearchIntent,
): boolean {
  const terms = PLACE_STYLES.find(({ id }) => id === style)?.venueTerms ?? [];
  const { name, type, tags } = foldPlace(place);
  const styleTags = terms.flatMap((term) => [
    term,
    `cuisine ${term}`,
    `style ${term}`,
    ...['cuisine', 'inspired', 'restaurant', 'bar', 'food'].map((word) => `${term} ${word}`),
  ]);
  const isNamed =
    style === 'spanish'
      ? SPANISH_NAME.test(name) && !OTHER_CUISINE.test(name)
      : containsAnyWholePhrase(name, terms);
  const hasStyle =
    isNamed ||
    tags.some((tag) => styleTags.includes(tag)) ||
    containsAnyWholePhrase(type, withPlurals(terms));
  return hasStyle && KIND_WORDS[kind].test([name, type, ...tags].join(' '));
}

export function dishesOfPlaceType(intent: PlaceTypeSearchIntent | undefined): readonly string[] {
  return PLACE_STYLES.find(({ id }) => id === intent?.style)?.dishes ?? [];
}

export function placeTypeSearchTerms(intent: PlaceTypeSearchIntent): readonly string[] {
  return intent.searchTerms;
}
