import { foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase } from '@/core/text/words';

import { PLACE_KINDS } from '../questions/questionWords';
import { wordingPattern } from '../questions/readQuestion';
import { CULINARY_FESTIVAL_PATTERN } from './culinaryWords';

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

/** A query names a style by an alias, a place shows it by a venue term, and an event by a dish. */
// prettier-ignore
const PLACE_STYLE_TABLE = [
  { id: 'spanish', aliases: ['spanish', 'espanol', 'espanola', 'espanoles', 'espagnol', 'espagnole', 'espanhol', 'espanhola', 'tapas'], venueTerms: ['spanish', 'tapas', 'paella', 'basque'], dishes: ['tapas', 'paella'] },
  { id: 'mexican', aliases: ['mexican', 'mexicano', 'mexicana', 'mexicain', 'mexicaine'], venueTerms: ['mexican', 'taqueria', 'cantina', 'mezcaleria'], dishes: ['tacos', 'tamales', 'mezcal'] },
  { id: 'italian', aliases: ['italian', 'italiano', 'italiana', 'italien', 'italienne'], venueTerms: ['italian', 'trattoria', 'osteria', 'pizzeria'], dishes: ['pizza', 'pasta'] },
  { id: 'japanese', aliases: ['japanese', 'japones', 'japonesa', 'japonais', 'japonaise', 'sushi'], venueTerms: ['japanese', 'sushi', 'izakaya', 'ramen'], dishes: ['ramen', 'sushi'] },
  { id: 'brazilian', aliases: ['brazilian', 'brasileno', 'brasileiro', 'brasileira', 'bresilien', 'bresilienne'], venueTerms: ['brazilian', 'churrascaria', 'boteco'], dishes: ['churrasco', 'feijoada'] },
  { id: 'peruvian', aliases: ['peruvian', 'peruano', 'peruana', 'peruvien', 'peruvienne'], venueTerms: ['peruvian', 'cevicheria', 'pisco'], dishes: ['ceviche'] },
  { id: 'colombian', aliases: ['colombian', 'colombiano', 'colombiana', 'colombien', 'colombienne'], venueTerms: ['colombian', 'arepa'], dishes: ['arepas'] },
  { id: 'french', aliases: ['french', 'frances', 'francesa', 'francais', 'francaise'], venueTerms: ['french', 'brasserie', 'creperie'], dishes: ['crepes', 'fondue'] },
  { id: 'irish', aliases: ['irish', 'irlandes', 'irlandais', 'irlandaise', 'irlandesa'], venueTerms: ['irish'], dishes: [] },
];

const KIND_WORDS: Record<PlaceKind, RegExp> = {
  bar: /\b(?:bars?|bares|pubs?|lounges?|tapas|tabernas?)\b/,
  restaurant: /\b(?:restaurante?s?|bistros?|tapas|tabernas?|cuisine|food|comida|cocina|culinaria|grill)\b/,
  club: /\b(?:(?:night)?clubs?|discotecas?)\b/,
  cafe: /\b(?:cafes?|cafeterias?|coffee)\b/,
};
const NAMES_RESTAURANT = wordingPattern(PLACE_KINDS.restaurant);
const SPANISH_NAME = /\b(?:tapas|paella|jamon|spanish (?:bar|restaurant|cuisine|food))\b/;
// Many cuisines borrow the word "tapas".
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

/** Reads a kind of place in a style, such as "italian restaurants". A kind alone is no such query. */
export function parsePlaceTypeSearchIntent(query: string): PlaceTypeSearchIntent | null {
  const text = foldWords(query);
  const kind = kindAskedFor(text);
  const style = PLACE_STYLE_TABLE.find(({ aliases }) => containsAnyWholePhrase(text, withPlurals(aliases)));
  return kind && style ? { style: style.id, kind, searchTerms: style.venueTerms } : null;
}

export function matchesPlaceTypeSearchIntent(
  place: DescribedSearchPlace,
  { style, kind }: PlaceTypeSearchIntent,
): boolean {
  const terms = PLACE_STYLE_TABLE.find(({ id }) => id === style)?.venueTerms ?? [];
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
  return PLACE_STYLE_TABLE.find(({ id }) => id === intent?.style)?.dishes ?? [];
}

export function placeTypeSearchTerms(intent: PlaceTypeSearchIntent): readonly string[] {
  return intent.searchTerms;
}
