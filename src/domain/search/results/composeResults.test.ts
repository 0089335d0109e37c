import type { GlobalSearchResult } from '../searchResult';
import { resolveRegistryDestinationFallback, resultMatchesSearchCategory } from './categoryResults';
import { findNamedResults, groupSearchResults } from './composeResults';

const event = (title: string): GlobalSearchResult => ({
  type: 'event',
  eventId: title,
  title,
  subtitle: '',
  imageUrl: '',
  startTime: null,
});
const artist = (name: string, upcomingEventCount: number): GlobalSearchResult => ({
  type: 'artist',
  id: name,
  slug: name,
  name,
  genres: [],
  imageUrl: null,
  upcomingEventCount,
  relatedEventIds: [],
});

test('a query finds the events that it names, and not those that only share a word with it', () => {
  const events = [event('Tomorrow Never Rains'), event('Rains'), event('Never Mind')];
  const named = (query: string) =>
    findNamedResults(events, query).map((result) => 'title' in result && result.title);
  expect(named('tomorrow never rains')).toEqual(['Tomorrow Never Rains']);
  expect(named('never rains')).toEqual(['Tomorrow Never Rains']);
  expect(named('rains')).toEqual(['Rains']);
  expect(named(' ')).toEqual([]);
});

test('results are grouped by kind, with the busiest artists first, and a place request has no group but counts as a venue', () => {
  const request: GlobalSearchResult = { type: 'request_place', query: 'x', label: '' };
  const sections = groupSearchResults([artist('a', 1), request, event('b'), artist('c', 2)], 'music');
  expect(sections.map(({ type, items }) => [type, items.length])).toEqual([
    ['event', 1],
    ['artist', 2],
  ]);
  expect(sections[1]?.items[0]).toMatchObject({ name: 'c' });
  expect(groupSearchResults([request])).toEqual([]);
  expect(resultMatchesSearchCategory(request, 'venues')).toBe(true);
  expect(resultMatchesSearchCategory(request, 'events')).toBe(false);
});

test('a city is found by its whole name, even if its events weren’t counted', () => {
  const find = (query: string) =>
    resolveRegistryDestinationFallback({ query, category: 'cities', blocked: false, existing: [] });
  expect(find('Miami')).toContainEqual(expect.objectContaining({ cityKey: 'miami', eventCountKnown: false }));
  expect(find('mi')).toEqual([]);
});
