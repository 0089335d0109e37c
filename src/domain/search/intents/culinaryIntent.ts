import { foldWords } from '@/core/text/fold';
import { collapseWhitespace, trimToLowerCase } from '@/core/text/trim';
import { containsAnyWholePhrase, containsWholePhrase } from '@/core/text/words';
import { isKeyOf } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import { getSearchableEventSubtype } from '@/domain/events/categories/eventSubtypes';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { extractQuerySubject, wordingPattern } from '../questions/readQuestion';
import { PLACE_KINDS, TOPICS } from '../questions/subjectWords';
import { joinSearchText, normalizeSearchText } from '../searchText';
import {
  CUISINES,
  CULINARY_FESTIVAL_PATTERN,
  CULINARY_SUBTYPE_PATTERN,
  CULINARY_TITLE_PATTERN,
  type CulinaryIntentWords,
  FESTIVAL_FOOD_PHRASE,
  FOOD_TITLE_PATTERN,
  VENUE_CATEGORIES,
} from './culinaryWords';
import { type DescribedSearchPlace, foldPlace } from './placeTypeIntent';

export interface CulinarySearchQuery {
  /** "food", a cuisine or a category of venue. */
  intent: string;
  specialty: string | null;
  festival: boolean;
}

const INTENTS = new Map(Object.entries<CulinaryIntentWords>({ ...CUISINES, ...VENUE_CATEGORIES }));
const BROAD_FOOD = new RegExp(
  `^${wordingPattern(TOPICS.food, TOPICS.dinner, PLACE_KINDS.restaurant).source}$`,
);
const FOOD_VENUE =
  /\b(?:restaurant|cafe|food hall|food market|bakery|quick service|taqueria|marisqueria|seafood)\b/;
const UNTYPED = new Set(['', 'venue', 'other', 'uncategorized']);

export function parseCulinarySearchQuery(query: string): CulinarySearchQuery | null {
  const text = foldWords(query);
  const festival = CULINARY_FESTIVAL_PATTERN.test(text);
  const core = extractQuerySubject(collapseWhitespace(text.split(CULINARY_FESTIVAL_PATTERN).join(' ')));
  if (BROAD_FOOD.test(core) || (festival && FESTIVAL_FOOD_PHRASE.test(core)))
    return { intent: 'food', specialty: null, festival };

  for (const [intent, { heads, specialties = [] }] of INTENTS) {
    if (heads.includes(core)) return { intent, specialty: null, festival };
    const specialty = specialties.find((dish) =>
      heads.some((head) => core === `${head} ${dish}` || core === `${head} de ${dish}`),
    );
    if (specialty) return { intent, specialty, festival };
  }
  return null;
}

export function getCulinarySearchIntent(query: string): string | null {
  return parseCulinarySearchQuery(query)?.intent ?? null;
}

export function parseCuisineVenueSearchIntent(query: string): string | null {
  const intent = getCulinarySearchIntent(query);
  return intent === 'food' ? null : intent;
}

export function isVenueCategoryIntent(intent: string): intent is keyof typeof VENUE_CATEGORIES {
  return isKeyOf(VENUE_CATEGORIES, intent);
}

export function venueCategoryTypes(intent: string): readonly string[] {
  return isVenueCategoryIntent(intent) ? VENUE_CATEGORIES[intent].types : [];
}

export function cuisineVenueSearchTerms(intent: string): readonly string[] {
  return isKeyOf(CUISINES, intent) ? CUISINES[intent].venueTerms : [];
}

export function placeHasCuisineSpecialty(place: DescribedSearchPlace, specialty: string): boolean {
  const dish = foldWords(specialty).replace(/^de /, '');
  const { name, tags } = foldPlace(place);
  return (
    tags.some((tag) => tag.replace(/^(?:specialty|dish) /, '') === dish) || containsWholePhrase(name, dish)
  );
}

export function matchesCuisineVenueSearchIntent(place: DescribedSearchPlace, intent: string): boolean {
  if (!isKeyOf(CUISINES, intent)) {
    return [place.venueType, place.placeCategory].some((type) =>
      venueCategoryTypes(intent).includes(trimToLowerCase(type)),
    );
  }
  const { venueTerms, typeWords, nameWords } = CUISINES[intent];
  const { name, type, tags } = foldPlace(place);
  return (
    tags.some((tag) => venueTerms.includes(tag.replace(/^(?:cuisine|food|specialty) /, ''))) ||
    containsAnyWholePhrase(type, typeWords) ||
    (FOOD_VENUE.test(type) && containsAnyWholePhrase(name, venueTerms)) ||
    (UNTYPED.has(type) && containsAnyWholePhrase(name, nameWords))
  );
}

export function matchesCulinaryEvent(event: DiscoveryEvent, reading: string | CulinarySearchQuery): boolean {
  const { intent, festival } = typeof reading === 'string' ? { intent: reading, festival: false } : reading;
  const subtype = normalizeSearchText(getSearchableEventSubtype(event));
  const title = normalizeSearchText(event.title);
  const isCulinary =
    getCanonicalEventCategory(event) === 'food_drink' ||
    ['food', 'food_drink'].includes(event.category) ||
    CULINARY_SUBTYPE_PATTERN.test(subtype);
  // A concert at "Taco Hall" must not match "tacos". So the title must also contain a word such as "festival" or
  // "tasting".
  const titlePromises = (pattern: RegExp) => CULINARY_TITLE_PATTERN.test(title) && pattern.test(title);

  const pattern = INTENTS.get(intent)?.eventPattern;
  if (!pattern) return isCulinary || (festival && titlePromises(FOOD_TITLE_PATTERN));
  if (!isCulinary && !isVenueCategoryIntent(intent)) return titlePromises(pattern);
  return pattern.test(
    joinSearchText(title, ...event.tags, ...(event.searchTags ?? []), ...(event.sceneTags ?? []), subtype),
  );
}
