import { eitherContains } from '@/core/text/words';
import { parseInstant } from '@/core/time/instants';
import { groupBy, isPresent, sortByDescending, unique, uniqueBy } from '@/core/values/lists';
import { toSceneStyleTaxonomyId } from '@/domain/events/categories/taxonomy';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPlaceholderVenueName } from '@/domain/events/labels/venueNames';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { resolveCityDisplayName } from '@/domain/geography/cityDisplayNames';
import { normalizeCityKey } from '@/domain/geography/cityKeyText';
import {
  listFeaturedDiscoveryCities,
  listGlobalDiscoveryCities,
  listMatchdayDiscoveryCities,
} from '@/domain/geography/discoveryCities';
import { OTHER_VIBE_ID, PRESET_ONBOARDING_VIBES } from '@/domain/onboarding/vibeCatalog';

import {
  eventMatchesGlobalSearch,
  eventMatchesVenueSearch,
  extractArtistNamesFromEvent,
  type PlaceSearchRow,
  scoreEventSearchMatch,
  scoreWatchPlaceSearchMatch,
  searchableTags,
  wordsOfVibe,
} from './eventSearch';
import type { SearchCategory } from './searchCategories';
import type { EventSearchResult, GlobalSearchResult, SearchMatchField } from './searchResult';
import { buildEventSearchResult, buildPlaceSearchResult } from './searchResults';
import { joinSearchText, matchesFuzzyText, slugKey, withoutRequestWords } from './searchText';

type ResultOf<Type extends GlobalSearchResult['type']> = Extract<GlobalSearchResult, { type: Type }>;
type Category = SearchCategory | null | undefined;

export type LocalSearchOutcome = {
  results: GlobalSearchResult[];
  /** Offered when nothing matches. */
  recommendations: EventSearchResult[];
  matchedEventCount: number;
  matchedFields: SearchMatchField[];
};

export type LocalSearchInput = {
  events: readonly DiscoveryEvent[];
  query: string;
  category?: Category;
  /** Found by the backend, or nearby ones to browse. */
  places?: readonly PlaceSearchRow[];
  suppressFallback?: boolean;
};

/** From this many hits on, a query counts as well answered. */
export const SUFFICIENT_SEARCH_HIT_COUNT = 6;

const MAX_EVENTS = 8;
const MAX_VENUES = 6;
const MAX_BROWSED = 12;
const MAX_RECOMMENDATIONS = 6;
const MAX_GENRES = 4;
const MAX_VIBES = 10;
const NAMES_VENUE_SCORE = 80;

const BASE_VIBES = [
  { tag: 'nightlife', label: 'Nightlife' },
  { tag: 'music', label: 'Music' },
  { tag: 'food', label: 'Food' },
];

const spaced = (tag: string) => tag.replaceAll('_', ' ');

export function eventDiscoveryTags(event: DiscoveryEvent): string[] {
  return unique(
    [...searchableTags(event), ...(event.vibeTags ?? []), event.category].map(toSceneStyleTaxonomyId),
  ).filter(Boolean);
}

/** A private home has no name, and no page. */
const hasNamedVenue = ({ venue }: DiscoveryEvent) => !isPlaceholderVenueName(venue.name);

function eventVenueResult(
  { venue, image }: DiscoveryEvent,
  matchedField?: SearchMatchField,
): ResultOf<'venue'> {
  return {
    type: 'venue',
    venueId: venue.id,
    name: venue.name,
    city: venue.location.city,
    // Many venues have no picture of their own.
    imageUrl: venue.image && venue.image !== image ? venue.image : null,
    ...(matchedField && { matchedField }),
  };
}

const venueNameKey = ({ name, city }: ResultOf<'venue'>) => `${joinSearchText(name)}|${joinSearchText(city)}`;

/** The artists that events name, those with the most events first. */
export function buildArtistResultsFromEvents(
  events: readonly DiscoveryEvent[],
  query = '',
): ResultOf<'artist'>[] {
  const appearances = events.flatMap((event) =>
    extractArtistNamesFromEvent(event)
      .filter((name) => slugKey(name) && matchesFuzzyText(name, query))
      .map((name) => ({ name, event })),
  );
  const artists = Array.from(
    groupBy(appearances, ({ name }) => slugKey(name)),
    ([slug, shows]): ResultOf<'artist'> => {
      const relatedEventIds = unique(shows.map(({ event }) => event.id));
      const genres = shows.flatMap(({ event }) => event.tags.filter((tag) => !tag.includes(':')).map(spaced));
      return {
        type: 'artist',
        id: `artist:${slug}`,
        slug,
        name: shows[0]?.name ?? slug,
        genres: unique(genres).slice(0, MAX_GENRES),
        imageUrl: null,
        upcomingEventCount: relatedEventIds.length,
        relatedEventIds,
      };
    },
  );
  return sortByDescending(artists, ({ upcomingEventCount }) => upcomingEventCount);
}

export function buildRecommendationEvents(events: readonly DiscoveryEvent[]): EventSearchResult[] {
  return sortByDescending(
    events,
    ({ goingCount }) => goingCount ?? 0,
    ({ startTime }) => -(parseInstant(startTime) ?? 0),
  )
    .slice(0, MAX_RECOMMENDATIONS)
    .map((event) => buildEventSearchResult(event));
}

export function listLaunchBrowseCities(): { name: string; cityKey: string }[] {
  const cities = [
    ...listFeaturedDiscoveryCities(),
    ...listMatchdayDiscoveryCities(),
    ...listGlobalDiscoveryCities(),
  ];
  return uniqueBy(cities, ({ backendCityKey }) => backendCityKey).map(({ backendCityKey, displayName }) => ({
    cityKey: backendCityKey,
    name: resolveCityDisplayName({ cityKey: backendCityKey, fallbackName: displayName }),
  }));
}

export function listLaunchBrowseVibes(): { tag: string; label: string }[] {
  const presets = PRESET_ONBOARDING_VIBES.filter(({ id }) => id !== OTHER_VIBE_ID)
    .slice(0, 8)
    .map(({ id, label }) => ({ tag: toSceneStyleTaxonomyId(id), label }));
  const base = BASE_VIBES.filter(({ tag }) => !presets.some((preset) => preset.tag === tag));
  return [...base, ...presets].slice(0, MAX_VIBES);
}

function isEventInCity({ cityKey, venue }: DiscoveryEvent, city: { cityKey: string; name: string }): boolean {
  return (
    normalizeCityKey(cityKey) === normalizeCityKey(city.cityKey) ||
    eitherContains(venue.location.city.toLowerCase(), city.name.toLowerCase())
  );
}

/** What a category has to offer before anything is typed. */
export function runCategoryBrowse({
  events,
  category,
  places = [],
}: Omit<LocalSearchInput, 'query'>): GlobalSearchResult[] {
  switch (category) {
    case 'cities':
      return listLaunchBrowseCities().map((city) => ({
        type: 'city',
        ...city,
        eventCount: events.filter((event) => isEventInCity(event, city)).length,
      }));
    case 'venues':
      return places.length > 0
        ? places.slice(0, MAX_BROWSED).map((place) => buildPlaceSearchResult(place))
        : uniqueBy(events.filter(hasNamedVenue), ({ venue }) => venue.id)
            .slice(0, MAX_BROWSED)
            .map((event) => eventVenueResult(event));
    case 'events':
      return events.slice(0, MAX_BROWSED).map((event) => buildEventSearchResult(event));
    case 'artists':
      return buildArtistResultsFromEvents(events).slice(0, MAX_BROWSED);
    case 'vibes': {
      const tags = groupBy(events.flatMap(eventDiscoveryTags), (tag) => tag);
      return listLaunchBrowseVibes().map((vibe) => ({
        type: 'vibe',
        ...vibe,
        eventCount: tags.get(vibe.tag)?.length ?? 0,
      }));
    }
    default:
      return [];
  }
}

type Match = NonNullable<ReturnType<typeof scoreEventSearchMatch>>;

function findVenues(matches: readonly Match[], places: readonly PlaceSearchRow[], query: string) {
  // What the backend found is an answer, also when the query does not call it by its name.
  const fromPlaces = places.map((place) => {
    const match = scoreWatchPlaceSearchMatch(place, query);
    return { score: match?.score ?? 0, result: buildPlaceSearchResult(place, match?.matchedField) };
  });
  const fromEvents = matches
    .filter(
      ({ event, score }) =>
        hasNamedVenue(event) && (score >= NAMES_VENUE_SCORE || eventMatchesVenueSearch(event, query)),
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

/** Listings and events name one city by different keys. */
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
    wordsOfVibe(tag).some((words) => matchesFuzzyText(spaced(words), query))
      ? [{ type: 'vibe', tag, label: spaced(tag), eventCount: uses.length }]
      : [],
  );
}

/** Answers a query, or a chosen category, from what is already loaded. */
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
    // Tacos are no reason to list the city that they are in.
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
