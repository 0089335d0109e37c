import { buildEvent } from '@dev/testing/fixtures/events';

import { runGlobalSearch } from './globalSearch';
import { mergeUniversalSearchResults, orderUniversalSearchSections } from './universalMerge';

const show = buildEvent({
  id: 'show',
  title: 'Luna Collective live',
  tags: ['artist:Luna Collective', 'indie'],
});
const events = [show, buildEvent({ id: 'other', venue: { id: 'casa', name: 'Casa Azul' } })];
const place = { id: 'a', name: 'Casa Azul', cityName: 'New York', lat: 40.7, lng: -74 };

test('results of the device and the backend are merged without duplicates, and the offer to request a place comes last', () => {
  const { results: coreResults } = runGlobalSearch({ events, query: 'luna' });
  const artist = { id: 'luna', entityType: 'artist' as const, name: 'Luna Collective', slug: null };
  const merged = mergeUniversalSearchResults({
    query: ' luna ',
    events,
    coreResults,
    artists: [{ ...artist, cityName: null, avatarUrl: null }],
    includeRequestCta: true,
  });
  expect(merged.filter(({ type }) => type === 'artist')).toMatchObject([
    { id: 'luna', upcomingEventCount: 1, relatedEventIds: ['show'] },
  ]);
  expect(merged.at(-1)).toMatchObject({ type: 'request_place', query: 'luna' });
});

test('a venue replaces a place of the same name that is under review or from the map provider', () => {
  const { results: coreResults } = runGlobalSearch({ events, query: 'casa azul' });
  const mapboxPlaces = [
    { mapboxId: 'b', name: 'CASA AZUL', lat: 40.7, lng: -74 },
    { mapboxId: 'c', name: 'Casa Azul 2', lat: 40.7, lng: -74 },
  ];
  const merged = mergeUniversalSearchResults({
    query: 'casa azul',
    coreResults,
    candidatePlaces: [place],
    mapboxPlaces,
  });
  expect(merged.map(({ type }) => type)).toEqual(['event', 'venue', 'mapbox_place']);
});

test('a search that finds nothing recommends events, and artists come first only if the query names one', () => {
  expect(runGlobalSearch({ events, query: 'curling' }).recommendations).toHaveLength(2);
  const { results } = runGlobalSearch({ events, query: 'find luna' });
  const artists = results.filter((result) => result.type === 'artist');
  const present = new Set(results.map(({ type }) => type));
  expect(orderUniversalSearchSections(present, artists, 'luna')[0]).toBe('artist');
  expect(orderUniversalSearchSections(present, artists, 'jazz')[0]).toBe('event');
});
