import { parseInstant } from '@/core/time/instants';
import { groupBy, isPresent, sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';

import { type BrowseInput, runCategoryBrowse } from './categoryBrowse';
import {
  eventMatchesGlobalSearch,
  eventMatchesVenueSearch,
  type PlaceSearchRow,
  scoreEventSearchMatch,
  scoreWatchPlaceSearchMatch,
  wordsOfVibe,
} from './eventSearch';
import {
  buildArtistResultsFromEvents,
  eventDiscoveryTags,
  eventVenueResult,
  hasListedVenue,
  type ResultOf,
  tagToWords,
} from './resultsFromEvents';
import type { SearchCategory } from './searchCategories';
import type { EventSearchResult, GlobalSearchResult, SearchMatchField } from './searchResult';
import { buildEventSearchResult, buildPlaceSearchResult } from './searchResults';
import { joinSearchText, matchesFuzzyText, withoutRequestWords } from './searchText';

export type LocalSearchOutcome = {
  results: GlobalSearchResult[];
  recommendations: EventSearchResult[];
  matchedEventCount: number;
  matchedFields: SearchMatchField[];
};

export type LocalSearchInput = BrowseInput & {
  query: string;
  suppressFallback?: boolean;
};

/** If a query has at least this many results, fewer sources are searched. */
export const SUFFICIENT_SEARCH_HIT_COUNT = 6;

const MAX_EVENTS = 8;
const MAX_VENUES = 6;
const MAX_RECOMMENDATIONS = 6;
const NAMES_VENUE_SCORE = 80;

const venueNameKey = ({ name, city }: ResultOf<'venue'>) => `${joinSearchText(name)}|${joinSearchText(city)}`;

export function buildRecommendationEvents(events: readonly DiscoveryEvent[]): EventSearchResult[] {
  return sortByDescending(
    events,
    ({ goingCount }) => goingCount ?? 0,
    ({ startTime }) => -(parseInstant(startTime) ?? 0),
  )
    .slice(0, MAX_RECOMMENDATIONS)
    .map((event) => buildEventSearchResult(event));
}

type Match = NonNullable<ReturnType<typeof scoreEventSearchMatch>>;

function findVenues(matches: readonly Match[], places: readonly PlaceSearchRow[], query: string) {
  // Keep every place that the backend found, even if its name doesn't match the query.
  const fromPlaces = places.map((place) => {
    const match = scoreWatchPlaceSearchMatch(place, query);
    return { score: match?.score ?? 0, result: buildPlaceSearchResult(place, match?.matchedField) };
  });
  const fromEvents = matches
    .filter(
      ({ event, score }) =>
        hasListedVenue(event) && (score >= NAMES_VENUE_SCORE || eventMatchesVenueSearch(event, query)),
    )
    .map(({ event, score, matchedField }) => ({ score, result: eventVenueResult(event, matchedField) }));
  const venues = uniqueBy(
    uniqueBy([...fromPlaces, ...fromEvents], ({ result }) => result.venueId),
    ({ result }) => venueNameKey(result),
  );
  return sortByDescending(venues, ({ score }) => score)
    .slice(0, MAX_VENUES)
    .map(({ result }) => result);
}

/** Events may use different keys for the same city, so the keys are resolved first. */
function findCities(events: readonly DiscoveryEvent[]): ResultOf<'city'>[] {
  const byCity = groupBy(
    events,
    ({ cityKey, venue }) => resolveBackendCityKey(cityKey) || venue.location.city.toLowerCase(),
  );
  return [...byCity].flatMap(([cityKey, inCity]) => {
    const fallbackName = inCity[0]?.venue.location.city ?? '';
    return cityKey
      ? [
          {
            type: 'city',
            cityKey,
            name: resolveCityDisplayName({ cityKey, fallbackName }),
            eventCount: inCity.length,
          },
        ]
      : [];
  });
}

function findVibes(events: readonly DiscoveryEvent[], query: string): GlobalSearchResult[] {
  const byTag = groupBy(events.flatMap(eventDiscoveryTags), (tag) => tag);
  return [...byTag].flatMap(([tag, uses]) =>
    wordsOfVibe(tag).some((words) => matchesFuzzyText(tagToWords(words), query))
      ? [{ type: 'vibe', tag, label: tagToWords(tag), eventCount: uses.length }]
      : [],
  );
}

export function runGlobalSearch(input: LocalSearchInput): LocalSearchOutcome {
  const { events, category, places = [], suppressFallback = false } = input;
  const query = withoutRequestWords(input.query);
  if (!query)
    return {
      results: runCategoryBrowse(input),
      recommendations: [],
      matchedEventCount: 0,
      matchedFields: [],
    };

  const matches = sortByDescending(
    events.map((event) => scoreEventSearchMatch(event, query)).filter(isPresent),
    ({ score }) => score,
  ).filter(({ event }) => eventMatchesGlobalSearch(event, query, category));
  const matched = matches.map(({ event }) => event);
  const best = matches.slice(0, MAX_EVENTS);

  const sections: [SearchCategory, () => GlobalSearchResult[]][] = [
    ['events', () => best.map(({ event, matchedField }) => buildEventSearchResult(event, matchedField))],
    ['venues', () => findVenues(matches, places, query)],
    ['artists', () => buildArtistResultsFromEvents(matched, query)],
    // Show a city only if its name matches, or if the member searches for cities. A search for tacos shouldn't list the
    // cities of the taco events.
    [
      'cities',
      () => findCities(matched).filter(({ name }) => category === 'cities' || matchesFuzzyText(name, query)),
    ],
    ['vibes', () => findVibes(matched, query)],
  ];
  const results = sections.flatMap(([section, find]) => (!category || category === section ? find() : []));
  return {
    results,
    recommendations: results.length > 0 || suppressFallback ? [] : buildRecommendationEvents(events),
    matchedEventCount: matches.length,
    matchedFields: unique(best.map(({ matchedField }) => matchedField)),
  };
}
