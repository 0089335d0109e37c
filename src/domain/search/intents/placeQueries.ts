import { normalizeSearchText } from '../searchText';
import { getCulinarySearchIntent } from './culinaryIntent';
import { parsePlaceTypeSearchIntent } from './placeTypeIntent';

const FITNESS = /\b(?:gyms?|gymnasiums?|gimnasios?|fitness|crossfit|pilates|yoga|entrenamiento)\b/;
const VENUE_WORDS =
  /\b(?:bars?|clubs?|venues?|rooftops?|restaurants?|cafe|pubs?|lounges?|spots?|(?:where|places?) to go|a?donde ir|lugar(?:es)?)\b/;

/** The whole query is one of these kinds of place, so "Bar Luna" is not. */
const onlyKind = (kinds: string) =>
  new RegExp(
    `^(?:(?:best|good|top|local|mejores) )?(?:${kinds})(?: (?:near me|nearby|tonight|cerca de mi))?$`,
  );

const NIGHTLIFE_PLACES = onlyKind(
  '(?:(?:cocktail|wine|dive|rooftop) )?bars?|bares|pubs?|(?:night ?|dance )?clubs?|lounges?|nightlife|discotecas?|antros?|vida nocturna',
);
const OTHER_PLACES = onlyKind(
  '(?:sports?|soccer) (?:bars?|pubs?)|rooftops?|venues?|breweries|museums?|galleries|parks?|gyms?|gimnasios?|(?:yoga|pilates|fitness)(?: studios?)?',
);

export function isFitnessVenueQuery(query: string): boolean {
  return FITNESS.test(normalizeSearchText(query));
}

export function queryLooksVenueLike(query: string): boolean {
  return (
    isFitnessVenueQuery(query) ||
    getCulinarySearchIntent(query) !== null ||
    VENUE_WORDS.test(query.toLowerCase())
  );
}

export function isBroadNightlifeVenueQuery(query: string): boolean {
  return NIGHTLIFE_PLACES.test(normalizeSearchText(query));
}

/** Asks for a category of places rather than for one by its name. */
export function isCategoryPlaceSearchQuery(query: string): boolean {
  return (
    isBroadNightlifeVenueQuery(query) ||
    OTHER_PLACES.test(normalizeSearchText(query)) ||
    getCulinarySearchIntent(query) !== null ||
    parsePlaceTypeSearchIntent(query) !== null
  );
}
