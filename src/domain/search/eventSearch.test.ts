import { buildEvent } from '@dev/testing/fixtures/events';

import {
  collectLocalWatchPlacesFromEvents,
  eventMatchesGlobalSearch,
  mergeWatchPlaceSearchRows,
  scoreEventSearchMatch,
} from './eventSearch';

const event = buildEvent({ title: 'Noche de Salsa en el Café', tags: ['artist:Luna Marín'] });

test.each([
  ['cafe SALSA', undefined, true],
  ['salza', undefined, true],
  ['salsa vs cafe', undefined, true],
  ['nyc', undefined, true],
  ['luna marin', 'artists', true],
  ['copper', 'venues', true],
  ['salsa', 'venues', false],
  ['salsa techno', undefined, false],
  ['東京', undefined, false],
  ['%', undefined, false],
] as const)('"%s" among %s finds the event: %s', (query, category, expected) => {
  expect(eventMatchesGlobalSearch(event, query, category)).toBe(expected);
});

test('a match in the title outranks one in the venue, the city or a tag', () => {
  const matches = ['salsa', 'copper room', 'luna'].map((query) => scoreEventSearchMatch(event, query));
  expect(matches).toMatchObject([
    { matchedField: 'event_title', score: 96 },
    { matchedField: 'venue_exact', score: 94 },
    { matchedField: 'tag', score: 64 },
  ]);
});

test('the venues of events are found once each, best match first', () => {
  const events = ['The Old Copper Kettle', 'Copper', 'Copper', 'Loft'].map((name) =>
    buildEvent({ venue: { id: name, name } }),
  );
  expect(collectLocalWatchPlacesFromEvents(events, 'copper').map(({ id }) => id)).toEqual([
    'Copper',
    'The Old Copper Kettle',
  ]);
  expect(collectLocalWatchPlacesFromEvents(events, ' ')).toEqual([]);
});

test('a place found twice keeps its position and all that is known of it', () => {
  const loft = { id: 'loft', name: 'Loft' };
  const park = { id: 'park', name: 'Park' };
  expect(
    mergeWatchPlaceSearchRows(
      [{ ...loft, address: '1 Main St' }],
      [park, { ...loft, name: 'The Loft', address: null }],
    ),
  ).toEqual([{ ...loft, name: 'The Loft', address: '1 Main St' }, park]);
});
