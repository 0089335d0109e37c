import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';
import { initI18n, t } from '@i18n/i18n';

import { withKnownCount } from '../results/knownCount';
import { describeSearchResult } from '../results/resultRows';
import { getSearchEmptyCopy } from '../results/searchEmptyCopy';
import type { GlobalSearchResult } from '../searchResult';
import { formatSceneSearchInterpretedLabel } from './sceneCopy';
import { resolveSceneSearchLocation, type SceneSearchScope } from './sceneLocation';
import { buildSceneSearchRun, type SceneSearchInput } from './sceneRun';
import { parseSceneSearchIntent } from './sceneSearchIntent';

const NEW_YORK: SceneSearchScope = { backendCityKey: 'nyc-new-jersey', cityName: 'New York' };
const AT_HOME = {
  ...NEW_YORK,
  deviceCoordinates: { latitude: 40.73, longitude: -73.99 },
  physicalBackendCityKey: 'nyc-new-jersey',
};
const MIAMI = { city: 'Miami', coordinates: [25.77, -80.19] as [number, number] };

const salsa = buildEvent({
  id: 'salsa',
  title: 'Salsa on the Pier',
  tags: ['salsa'],
  goingCount: 30,
  neighborhoodKey: 'red-hook',
});
const jazz = buildEvent({ id: 'jazz' });
const brunch = buildEvent({
  id: 'brunch',
  title: 'Brunch Club',
  category: 'food_drink',
  cityKey: 'miami',
  startTime: '2026-06-13T15:00:00Z',
  endTime: '2026-06-13T18:00:00Z',
  venue: { location: MIAMI },
});
const inBrooklyn = buildEvent({
  id: 'brooklyn',
  title: 'Techno Cellar',
  tags: ['techno'],
  cityKey: 'brooklyn',
  venue: { location: { city: 'Brooklyn', coordinates: [40.68, -73.95] } },
});
const events = [salsa, jazz, brunch, inBrooklyn];

function search(query: string, scope = NEW_YORK, input: Partial<SceneSearchInput> = {}) {
  const intent = parseSceneSearchIntent(query);
  const location = resolveSceneSearchLocation(intent.parsed, scope, FIXTURE_NOW);
  return buildSceneSearchRun({ intent, location, events, now: FIXTURE_NOW, ...input });
}
const idsOf = (query: string, scope = NEW_YORK) =>
  search(query, scope)
    .mapEvents.map(({ id }) => id)
    .sort();

test.each([
  ['salsa tonight', ['salsa']],
  ['brunch in Miami', ['brunch']],
  ['events in Miami', ['brunch']],
  ['things to do', ['brooklyn', 'jazz', 'salsa']],
  ['THINGS TO DO', ['brooklyn', 'jazz', 'salsa']],
  ['events this weekend', []],
  ['concerts in june', ['brooklyn', 'jazz', 'salsa']],
  ['concerts in july', []],
  ['13 de junio en Miami', ['brunch']],
  ['June 12 in Miami', []],
  ['what is on in Miami on the 13th', ['brunch']],
  ['events this weekend in Miami', ['brunch']],
  ['what is good tonight', ['brooklyn', 'jazz', 'salsa']],
  ['techno in Brooklyn', ['brooklyn']],
  ['events in Queens', ['brooklyn', 'jazz', 'salsa']],
  ['salsa red hook', ['salsa']],
  ['red salsa', []],
  ['events everywhere', ['brooklyn', 'brunch', 'jazz', 'salsa']],
  ['jazz in Springfield', []],
])('"%s", typed in New York, finds %j', (query, ids) => {
  expect(idsOf(query)).toEqual(ids);
});

test('a search describes how it understood the query, and shows each event once, with reasons', () => {
  const run = search('salsa tonight', AT_HOME);
  expect(formatSceneSearchInterpretedLabel(run.parsed, run.location)).toBe('Salsa tonight · New York');
  expect(run.groups.map(({ id, items }) => [id, items.map(({ reasons }) => reasons)])).toEqual([
    ['best_matches', [['popular_tonight', 'near_you', 'music_scene', 'people_saving']]],
  ]);
});

test('a city shows its number of events, but a district or a vibe shows none', () => {
  const counts = new Map([['miami', 221]]);
  const describe = (result: GlobalSearchResult) => describeSearchResult(withKnownCount(result, counts), t);
  expect(search('miami sexta').cities.map(describe)).toEqual(['Miami · 221 events']);
  expect(search('wynwood sexta').cities.map(describe)).toEqual(['Wynwood, Miami']);
  expect(describe({ type: 'vibe', tag: 'watch_party', label: '', eventCount: 9 })).toBe('Watch party');
});

test('if an area has no match, a wider one is searched, and the member is told', () => {
  const run = search('techno in Williamsburg');
  expect(run.mapEvents).toEqual([inBrooklyn]);
  expect(run.areaFallbackNotice).toContain('Nothing exact in Williamsburg');
});

const tacos = buildEvent({
  id: 'tacos',
  title: 'Tacos at Ten',
  description: 'Bring a glass.',
  category: 'food_drink',
  startTime: '2026-06-20T23:00:00Z',
  endTime: '2026-06-21T02:00:00Z',
});

test('a taco night is Mexican food', () => {
  expect(search('mexican food', NEW_YORK, { events: [salsa, tacos] }).mapEvents).toEqual([tacos]);
});

test.each([
  ['falconry tonight', ['jazz', 'salsa']],
  ['bachata', ['salsa']],
  ['bebop blues', ['jazz']],
  ['neapolitan pizza', ['tacos']],
  ['tacos and jazz', ['jazz', 'tacos']],
  ['a glass of jazz', ['jazz']],
  ['café for a first date', ['cruise']],
])('if nothing matches "%s", the similar events are %j', (query, ids) => {
  const cruise = buildEvent({ ...tacos, id: 'cruise', title: 'Romantic Cruise', category: 'community' });
  const { allResults, closest } = search(query, NEW_YORK, { events: [salsa, jazz, tacos, cruise] });
  expect(allResults).toEqual([]);
  expect(closest.map(({ eventId }) => eventId).sort()).toEqual(ids);
});

test('the order of similar events depends on both how well they match and how close in time they are', () => {
  const onDay = (id: string, day: number, event: Parameters<typeof buildEvent>[0]) =>
    buildEvent({ id, startTime: `2026-06-${day}T15:00:00Z`, endTime: `2026-06-${day}T17:00:00Z`, ...event });
  const forChildren = { category: 'family', title: 'Puppets' } as const;
  const market = onDay('market', 13, { category: 'market', title: 'Market', tags: ['family_friendly'] });
  const { closest } = search('sunday with the kids', NEW_YORK, {
    events: [market, onDay('later', 19, forChildren), onDay('saturday', 13, forChildren)],
  });
  expect(closest.map(({ eventId }) => eventId)).toEqual(['saturday', 'market', 'later']);
});

test("a search for one team's game offers another team's watch party only as a similar event", () => {
  const party = buildEvent({ id: 'party', title: 'Packers at Giants Watch Party', category: 'watch_party' });
  const found = (query: string) => search(query, NEW_YORK, { events: [party, jazz] });
  expect(found('where can I watch the Giants').mapEvents).toEqual([party]);
  expect(found('where can I watch the Knicks')).toMatchObject({
    mapEvents: [],
    closest: [{ eventId: 'party' }],
  });
});

test('a team does not match a team with a similar name, nor part of a word', () => {
  const nets = buildEvent({
    id: 'nets',
    title: 'Denver Nuggets at Brooklyn Nets Watch Party',
    description: 'Beside the theater.',
    category: 'watch_party',
    tags: ['sports_fan'],
  });
  const isFound = (query: string) => search(query, NEW_YORK, { events: [nets] }).mapEvents.length > 0;
  const queries = ['nets game', 'brooklyn nets', 'nets vs nuggets', 'nuggets x nets'];
  expect(queries.filter(isFound)).toEqual(queries);
  expect(['jets game', 'jogo do heat', 'nets vs magic'].filter(isFound)).toEqual([]);
});

test('if the district has a club, events in other districts are left out', () => {
  const club = { id: 'club', name: 'The Cellar', venueType: 'nightclub', cityKey: 'nyc-new-jersey' };
  const run = search('clubs in Williamsburg', NEW_YORK, {
    events: [buildEvent({ id: 'elsewhere', title: 'Club Night', category: 'nightlife' })],
    places: [{ ...club, lat: 40.7121, lng: -73.9541, address: '1 Grand St, Williamsburg, New York' }],
  });
  expect(run.bestMatches.map(({ type }) => type)).toEqual(['venue']);
  expect(run.areaFallbackNotice).toBeNull();
});

test('a search for a kind of place shows events first if it names a day, and otherwise places', () => {
  const party = buildEvent({ id: 'party', title: 'Rooftop Party', category: 'nightlife' });
  const place = { id: 'roof', name: 'The Roof', venueType: 'rooftop_bar', cityKey: 'nyc-new-jersey' };
  const typesOf = (query: string) =>
    search(query, NEW_YORK, { events: [party], places: [place] }).bestMatches.map(({ type }) => type);
  expect(typesOf('rooftop bars tonight')).toEqual(['event', 'venue']);
  expect(typesOf('rooftop bars')).toEqual(['venue', 'event']);
});

test('an event is not a market just because its district is called one', () => {
  const yoga = buildEvent({ id: 'yoga', title: 'Yoga in Kensington Market', category: 'fitness' });
  const market = buildEvent({ id: 'market', title: 'Kensington Market Farmers Market', category: 'market' });
  const found = search('marché de producteurs', NEW_YORK, { events: [yoga, market] });
  expect(found.mapEvents).toEqual([market]);
});

test('a search for a team’s game finds any sports bar', () => {
  const place = { id: 'tap', name: 'The Tap', venueType: 'sports_bar', cityKey: 'nyc-new-jersey' };
  const found = search('bar para ver a los Gigantes', NEW_YORK, { events: [jazz], places: [place] });
  expect(found.bestMatches).toMatchObject([{ type: 'venue', name: 'The Tap' }]);
});

test('if another city has no results, the text names that city', () => {
  const { location } = search('bars in Miami');
  const copy = getSearchEmptyCopy({ category: 'venues', hasQuery: true, query: 'bars in Miami', location });
  expect(copy.title).toBe('No places for “bars in Miami” in Miami yet');
});

test('"near me" without a known position searches the city on screen, or asks for a location', () => {
  expect(search('jazz near me').nearMeNotice).toBe('Using New York until location is enabled.');
  const lost = search('jazz near me', { backendCityKey: null, cityName: null });
  expect(lost).toMatchObject({ mapEvents: [], location: { needsLocationSetup: true } });
  expect(search('jazz near me', AT_HOME)).toMatchObject({ nearMeNotice: null, mapEvents: [jazz] });
});

test('a search for people by a protected trait finds nothing and is not recorded', () => {
  expect(search('bars full of asian women')).toMatchObject({ active: true, allResults: [], commit: null });
});

test('if nothing matches but others search for the same, the member is told', () => {
  const run = search('bachata in Miami', NEW_YORK, { demandCount: 3 });
  expect(run.interestRising).toMatchObject({ kind: 'music_scene', i18nParams: { city: 'Miami' } });
  expect(search('salsa tonight', NEW_YORK, { demandCount: 9 }).interestRising).toBeNull();
});

test.each([
  ['es', 'ver el partido de Países Bajos', 'Países Bajos'],
  ['fr', 'où regarder le match du Brésil', 'Brésil'],
  ['pt', 'onde assistir o jogo da Alemanha', 'Alemanha'],
])(
  'in "%s", the suggested search contains the team’s name in that language, and finds the same team',
  async (language, query, team) => {
    await initI18n(language);
    const card = search(query, NEW_YORK, { demandCount: 3, t }).interestRising;
    const again = parseSceneSearchIntent(card?.actions[0]?.query ?? '').parsed;
    const asked = parseSceneSearchIntent(query).parsed;
    await initI18n('en');
    expect(card?.i18nParams.team).toBe(team);
    expect([again.teamKeys, again.residualText]).toEqual([asked.teamKeys, '']);
  },
);

test.each([
  ['es', 'Roma', ['rome']],
  ['fr', 'Mexico', ['mexico-city']],
  ['es', 'México', []],
])('in %s, a search for "%s" finds the cities %j', async (language, name, keys) => {
  await initI18n(language);
  expect(search(name).cities.map((city) => 'cityKey' in city && city.cityKey)).toEqual(keys);
  await initI18n();
});
