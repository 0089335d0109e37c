import { containsWholePhrase } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { readArray, readRecord, readStringList } from '@/core/values/read';
import { getSearchableEventCategory } from '@/domain/events/categories/eventCategories';
import { getSearchableEventSubtype } from '@/domain/events/categories/eventSubtypes';
import { toSceneStyleTaxonomyId } from '@/domain/events/categories/taxonomy';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventOrganizerLabel } from '@/domain/events/sources/organizers';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';

import { matchesCulinaryEvent, parseCulinarySearchQuery } from './intents/culinaryIntent';
import type { SearchCategory } from './searchCategories';
import type { SearchMatchField } from './searchResult';
import { joinSearchText, matchesFuzzyText, normalizeSearchText } from './searchText';
import { nameVibe } from './vibeNames';

export interface PlaceSearchRow {
  id: string;
  name: string;
  cityName?: string | null;
  cityKey?: string | null;
  address?: string | null;
  lat?: number | null;
  lng?: number | null;
  venueType?: string | null;
  placeCategory?: string | null;
  tags?: string[] | null;
  verified?: boolean;
}

export type SearchScore = { score: number; matchedField: SearchMatchField };
export type EventSearchMatch = SearchScore & { event: DiscoveryEvent };

type EventTest = (event: DiscoveryEvent, query: string) => boolean;
type Texts = readonly (string | null | undefined)[];

const matchTogether = (texts: Texts, query: string) => matchesFuzzyText(texts.join(' '), query);
const matchAlone = (texts: Texts, query: string) =>
  texts.some((text) => text && matchesFuzzyText(text, query));
const taggedValues = (tags: readonly string[], prefix: RegExp) =>
  readStringList(tags.filter((tag) => prefix.test(tag)).map((tag) => tag.replace(prefix, '').trim()));
const categoryTexts = (event: DiscoveryEvent) => [
  getSearchableEventCategory(event),
  getSearchableEventSubtype(event),
];

export function searchableTags({ tags, searchTags = [], sceneTags = [] }: DiscoveryEvent): string[] {
  return [...tags, ...searchTags, ...sceneTags];
}

export function wordsOfVibe(tag: string): string[] {
  return [tag, nameVibe(toSceneStyleTaxonomyId(tag))];
}

export function extractArtistNamesFromEvent({ tags, sourcePayload }: DiscoveryEvent): string[] {
  const attractions = readArray(
    readRecord(readRecord(sourcePayload?.ticketmasterEvent)._embedded).attractions,
  );
  return unique([
    ...taggedValues(tags, /^artist:/i),
    ...readStringList(attractions.map((attraction) => readRecord(attraction).name)),
  ]);
}

export const eventMatchesEventSearch: EventTest = (event, query) => {
  const { title, description, sourceName, venue } = event;
  return matchTogether(
    [
      title,
      description,
      sourceName,
      venue.name,
      venue.location.city,
      ...categoryTexts(event),
      ...searchableTags(event),
    ],
    query,
  );
};

export const eventMatchesVenueSearch: EventTest = ({ venue }, query) =>
  matchTogether([venue.name, venue.location.address, venue.location.city], query);

export const eventMatchesArtistSearch: EventTest = (event, query) =>
  matchAlone(extractArtistNamesFromEvent(event), query) ||
  matchTogether([event.title, event.description, ...event.tags, event.sourceName], query);

export const eventMatchesOrganizerSearch: EventTest = (event, query) =>
  matchAlone(
    [resolveEventOrganizerLabel(event), ...taggedValues(event.tags, /^(?:organizer|promoter):/i)],
    query,
  );

const matchesCity: EventTest = ({ venue, cityKey }, query) =>
  matchTogether([venue.location.city, cityKey, venue.location.address], query);

const CATEGORY_TESTS: Partial<Record<SearchCategory, EventTest>> = {
  cities: matchesCity,
  venues: eventMatchesVenueSearch,
  events: eventMatchesEventSearch,
  artists: eventMatchesArtistSearch,
  vibes: (event, query) =>
    matchAlone([...searchableTags(event).flatMap(wordsOfVibe), ...categoryTexts(event)], query),
};
const GENERAL_TESTS = [
  eventMatchesEventSearch,
  eventMatchesVenueSearch,
  matchesCity,
  eventMatchesArtistSearch,
  eventMatchesOrganizerSearch,
];

export function eventMatchesGlobalSearch(
  event: DiscoveryEvent,
  query: string,
  category?: SearchCategory | null,
): boolean {
  if (!query.trim()) return true;
  const culinary = !category || category === 'events' ? parseCulinarySearchQuery(query) : null;
  if (culinary) return matchesCulinaryEvent(event, culinary);
  const test = category && CATEGORY_TESTS[category];
  return test ? test(event, query) : GENERAL_TESTS.some((general) => general(event, query));
}

export function resolveActiveSearchCategory(
  query: string,
  category: SearchCategory | null | undefined,
): SearchCategory | null {
  return query.trim() && category && category in CATEGORY_TESTS ? category : null;
}

type ScoreRule = [score: number, field: SearchMatchField, holds: () => boolean];

function firstScore(rules: readonly ScoreRule[]): SearchScore | null {
  const rule = rules.find(([, , holds]) => holds());
  return rule ? { score: rule[0], matchedField: rule[1] } : null;
}

/** Most events don't match the query at all. One check of this text skips all rules for them on each keystroke. */
const textOf = memoizeByObject((event: DiscoveryEvent) =>
  joinSearchText(
    event.title,
    event.description,
    event.sourceName,
    event.venue.name,
    event.venue.location.address,
    event.venue.location.city,
    event.cityKey,
    resolveEventOrganizerLabel(event),
    ...categoryTexts(event),
    ...searchableTags(event),
    ...extractArtistNamesFromEvent(event),
  ),
);

export function scoreEventSearchMatch(event: DiscoveryEvent, query: string): EventSearchMatch | null {
  const wanted = normalizeSearchText(query);
  if (!wanted || !matchesFuzzyText(textOf(event), query)) return null;
  const title = normalizeSearchText(event.title);
  const venue = normalizeSearchText(event.venue.name);
  const organizer = normalizeSearchText(resolveEventOrganizerLabel(event));
  const best = firstScore([
    [100, 'event_title', () => title === wanted],
    [96, 'event_title', () => containsWholePhrase(title, wanted)],
    [94, 'venue_exact', () => venue === wanted],
    [90, 'venue', () => venue.includes(wanted)],
    [88, 'event_at_venue', () => eventMatchesVenueSearch(event, query)],
    [86, 'organizer', () => organizer === wanted],
    [80, 'event_title', () => title.includes(wanted)],
    [78, 'organizer', () => organizer.includes(wanted)],
    [72, 'organizer', () => eventMatchesOrganizerSearch(event, query)],
    [70, 'organizer', () => normalizeSearchText(event.sourceName).includes(wanted)],
    [68, 'city', () => matchesCity(event, query)],
    [66, 'category', () => matchTogether(categoryTexts(event), query)],
    [64, 'tag', () => matchAlone(searchableTags(event), query)],
    [56, 'artist', () => eventMatchesArtistSearch(event, query)],
    [52, 'event_title', () => eventMatchesEventSearch(event, query)],
  ]);
  return best && { event, ...best };
}

export function scoreWatchPlaceSearchMatch(
  place: Pick<PlaceSearchRow, 'name' | 'cityName' | 'address'>,
  query: string,
): SearchScore | null {
  const wanted = normalizeSearchText(query);
  if (!wanted) return null;
  const name = normalizeSearchText(place.name);
  return firstScore([
    [100, 'venue_exact', () => name === wanted],
    [94, 'venue', () => name.includes(wanted)],
    [90, 'venue', () => normalizeSearchText(place.address).includes(wanted)],
    [70, 'city', () => normalizeSearchText(place.cityName).includes(wanted)],
    [86, 'venue', () => matchesFuzzyText(name, query)],
  ]);
}
