import type { PlaceKindKey } from '../questions/subjectWords';
import type { SceneSearchParsedQuery } from '../scene/parsedQuery';
import { parseSceneSearchQuery } from '../scene/parseSceneQuery';
import { normalizeSearchText } from '../searchText';

const FITNESS = /\b(?:gyms?|gymnasiums?|gimnasios?|fitness|crossfit|pilates|yoga|entrenamiento)\b/;
const VENUE_WORDS = /\b(?:spots?|(?:where|places?) to go|a?donde ir|lugar(?:es)?)\b/;

export function isFitnessVenueQuery(query: string): boolean {
  return FITNESS.test(normalizeSearchText(query));
}

export function queryLooksVenueLike(query: string): boolean {
  const { placeKinds, culinary } = parseSceneSearchQuery(query);
  return (
    placeKinds.length > 0 ||
    culinary !== undefined ||
    isFitnessVenueQuery(query) ||
    VENUE_WORDS.test(normalizeSearchText(query))
  );
}

function asksForNightlifePlaces(parsed: SceneSearchParsedQuery): boolean {
  const { residualText, placeKinds, subjects, genres } = parsed;
  const named = [...placeKinds, ...subjects, ...genres];
  return (
    residualText === '' && named.length > 0 && named.every((key) => ['bar', 'club', 'party'].includes(key))
  );
}

export function isBroadNightlifeVenueQuery(query: string): boolean {
  return asksForNightlifePlaces(parseSceneSearchQuery(query));
}

/** Whether the query asks for a kind of place, and not for one place by its name, such as "Bar Luna". */
export function asksForKindOfPlace(parsed: SceneSearchParsedQuery): boolean {
  const { residualText, placeKinds, culinary, placeType } = parsed;
  return (
    culinary?.festival === false || placeType !== undefined || (residualText === '' && placeKinds.length > 0)
  );
}

/** Kinds of place that members go to for an event. They go to the others, such as bars, on any day. */
const STAGES: readonly PlaceKindKey[] = [
  'club',
  'music_venue',
  'comedy_club',
  'theater',
  'gallery',
  'stadium',
];

/** Whether a place is a full answer, even if it has no event at the wanted time. */
export function isAnsweredByPlaces(parsed: SceneSearchParsedQuery): boolean {
  const { placeKinds, genres, subjects } = parsed;
  return (
    asksForKindOfPlace(parsed) &&
    genres.length + subjects.length === 0 &&
    !placeKinds.some((kind) => STAGES.includes(kind))
  );
}

export function isCategoryPlaceSearchQuery(query: string): boolean {
  const parsed = parseSceneSearchQuery(query);
  return asksForKindOfPlace(parsed) || asksForNightlifePlaces(parsed);
}
