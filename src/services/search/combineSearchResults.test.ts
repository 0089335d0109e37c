import { buildEvent } from '@dev/testing/fixtures/events';

import { parseSceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';

import { combineSearchResults } from './combineSearchResults';

const GALLERY = {
  id: 'jacaranda',
  name: 'Jacaranda Gallery',
  cityKey: 'nyc-new-jersey',
  cityName: 'New York',
  venueType: 'gallery',
  lat: null,
  lng: null,
};
const ART_WALK = buildEvent({
  title: 'Astoria Art Walk',
  category: 'art',
  startTime: '2026-07-11T15:00:00-04:00',
  endTime: undefined,
});
const FOUND = {
  events: [],
  watchPlaces: [GALLERY],
  organizers: [],
  artists: [],
  candidatePlaces: [],
  scenes: [],
  curatedLists: [],
  backendSearchUsed: true,
  failedSources: [],
  primarySucceeded: true,
};

beforeAll(() => {
  // A Wednesday.
  jest.useFakeTimers({ now: new Date('2026-07-08T12:00:00-04:00') });
});
afterAll(() => jest.useRealTimers());

test.each([
  ['art galleries this weekend', {}, 'events'],
  ['art this weekend', {}, 'events'],
  ['art this weekend', { events: [ART_WALK] }, null],
  ['bars this weekend', { bundle: { ...FOUND, watchPlaces: [{ ...GALLERY, venueType: 'bar' }] } }, null],
  ['art galleries', {}, null],
  ['art galleries open now', {}, null],
  ['art this weekend', { bundle: { ...FOUND, lacksMainSource: true } }, null],
  ['art this weekend', { isComplete: false }, null],
  ['art', { category: 'artists' as const }, 'artists'],
])(
  'a kind of result is reported as missing only if a complete search for it found only other kinds (case %#)',
  (query, given, missingKind) => {
    const answer = combineSearchResults({
      intent: parseSceneSearchIntent(query),
      category: null,
      location: { locationMode: 'active_city', backendCityKey: 'nyc-new-jersey', cityName: 'New York' },
      events: [],
      bundle: FOUND,
      ...given,
    });
    expect(answer.results).not.toEqual([]);
    expect(answer.missingKind).toBe(missingKind);
  },
);

test('a search for a karaoke bar finds a bar only if it is listed with karaoke', () => {
  const bar = { ...GALLERY, id: 'bar', name: 'The Bar', venueType: 'bar' };
  const search = (watchPlaces: (typeof bar & { tags?: string[] })[]) =>
    combineSearchResults({
      intent: parseSceneSearchIntent('bar con karaoke'),
      category: null,
      location: { locationMode: 'active_city', backendCityKey: 'nyc-new-jersey', cityName: 'New York' },
      events: [],
      bundle: { ...FOUND, watchPlaces },
    }).results;
  expect(search([bar])).toEqual([]);
  expect(search([bar, { ...bar, id: 'singing', tags: ['karaoke'] }])).toMatchObject([{ venueId: 'singing' }]);
});

test('a search for a genre finds a general event that is named after it, but none that only mentions it', () => {
  const general = {
    category: 'community' as const,
    startTime: '2026-07-08T20:00:00-04:00',
    endTime: undefined,
  };
  const events = [
    buildEvent({ ...general, id: 'named', title: 'First Night Jazz' }),
    buildEvent({ ...general, id: 'mentioned', title: 'Block Meeting', description: 'There may be jazz.' }),
  ];
  const { results } = combineSearchResults({
    intent: parseSceneSearchIntent('jazz tonight'),
    category: null,
    location: { locationMode: 'active_city', backendCityKey: 'nyc-new-jersey', cityName: 'New York' },
    events,
  });
  expect(results).toMatchObject([{ eventId: 'named' }]);
});
