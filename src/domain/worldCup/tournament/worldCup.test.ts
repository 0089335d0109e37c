/*
 * Tests the tournament's modules together on the real tables of fixtures, teams and cities, so a
 * wrong row can fail a test as well as wrong logic. The matchday tests pass their own time. The
 * team scenes depend on which events are over, so that group runs on a fake clock and builds its
 * events around it.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { getWorldCupCityKeyFromValue, scoreWorldCupCityRelevance } from './citySignals';
import {
  getMatchdayMatches,
  moveWorldCupMatches,
  worldCupGroupStageMatches2026,
  worldCupMatches2026,
} from './matches';
import { isWorldCupRelevantInput } from './relevance';
import { detectTeamCodesInText } from './teamDetection';
import { canonicalTeamCodeOf, worldCupTeamMetadata2026 } from './teams';
import {
  countTeamSceneActiveNow,
  findEventsForTeamScene,
  findEventsForWorldCupMatch,
  findPlacesForTeamScene,
} from './teamScenes';

const ids = (items: readonly { id: string }[]) => items.map(({ id }) => id);

test('every team plays each of its group mates once, and the final is match 104', () => {
  for (const team of worldCupTeamMetadata2026) {
    // Collects the other side of each of the team's matches. A wrong team code would show up here
    // as "TBD" or as a team from another group.
    const opponents = worldCupGroupStageMatches2026
      .map((match) => [match.homeTeam, match.awayTeam])
      .filter((sides) => sides.includes(team.label))
      .flatMap((sides) => sides.filter((side) => side !== team.label));
    const mates = worldCupTeamMetadata2026.filter((other) => other.group === team.group && other !== team);
    // Duplicates are kept in both lists, so a pairing that is missing or played twice fails the
    // test. Sorting removes the order of play from the comparison.
    expect(opponents.sort()).toEqual(mates.map((mate) => mate.label).sort());
  }
  // Also checks the numbering across both stages: 72 group matches and 32 knockout matches make
  // 104.
  expect(worldCupMatches2026.at(-1)).toMatchObject({
    id: 'wc2026-104',
    kickoffIso: '2026-07-19T19:00:00.000Z',
  });
});

test.each([
  ['jpn', 'JP'],
  [' Japan ', 'JP'],
  ['RMA', 'RMA'],
  ['', ''],
])('the text %j means the team %j', (codeOrName, code) => expect(canonicalTeamCodeOf(codeOrName)).toBe(code));

test('the matchday is the next day with matches whose teams are known, and lasts until midnight, or longer if a match is still on', () => {
  // Months count from 0, so this is June 1 on the device. No match is played that day, and the
  // result jumps ahead to the first day with matches.
  expect(ids(getMatchdayMatches(new Date(2026, 5, 1)))).toEqual(['wc2026-001', 'wc2026-002']);
  // Only knockout placeholders are left by then, and they don't make a matchday.
  expect(getMatchdayMatches(new Date(2026, 5, 29))).toEqual([]);
  // The last match of June 11 is still on at this time, even where June 12 has already begun.
  expect(ids(getMatchdayMatches(new Date('2026-06-12T03:30:00Z')))).toEqual(['wc2026-001', 'wc2026-002']);
  // Moving the first match to June 20 leaves the second one alone on the opening day.
  const moved = moveWorldCupMatches(new Map([['wc2026-001', Date.parse('2026-06-20T19:00:00Z')]]));
  expect(ids(getMatchdayMatches(new Date(2026, 5, 1), moved))).toEqual(['wc2026-002']);
});

test.each([
  ['Texas', 'dallas'],
  ['Missouri/Kansas', 'kansas-city'],
  ['New York', 'nyc-new-jersey'],
  ['Rooftop in Miami, FL', 'miami'],
  ['la', null],
  ['?!', null],
])('the text "%s" names the host city %s', (value, cityKey) => {
  expect(getWorldCupCityKeyFromValue(value)).toBe(cityKey);
});

test('city relevance counts the city and the venues that a text names', () => {
  expect(
    scoreWorldCupCityRelevance({ cityName: 'Miami', itemCity: 'Miami', textParts: ['Bayfront Park', null] }),
  ).toBe(6);
  // An empty city key gives 0 although the city names are equal; in the call above, the key is
  // left out and the names count.
  expect(scoreWorldCupCityRelevance({ cityKey: '', cityName: 'Miami', itemCity: 'Miami' })).toBe(0);
});

// The second and third rows differ in their words, not their city: "watch party" is a signal, but
// "supporters" isn't, and Miami alone isn't enough. In the last two rows, the origin outweighs the
// word "FIFA".
test.each([
  [{ tags: ['WorldCup'] }, true],
  [{ title: 'Latin night watch party', cityKey: 'miami' }, true],
  [{ title: 'Latin night for supporters', cityKey: 'miami' }, false],
  [{ matchId: '' }, false],
  [{ title: 'FIFA', source: 'world_cup_local' }, false],
  [{ title: 'FIFA', sourceName: 'SerpApi', reviewStatus: 'pending' }, false],
])('an event with %j belongs to the tournament: %s', (input, isRelevant) => {
  expect(isWorldCupRelevantInput(input)).toBe(isRelevant);
});

test('teams are detected as whole words, in table order', () => {
  // "Brazilians" must not count as Brazil. Curaçao comes first because its row precedes
  // Portugal's, although the text names Portugal first.
  expect(detectTeamCodesInText('Portugal v Curaçao for Brazilians')).toEqual(['CW', 'PT']);
});

describe('team scenes', () => {
  // The day before the opening match: parties on June 11 are still to come, and one on June 1 is
  // over.
  beforeAll(() => jest.useFakeTimers({ now: Date.parse('2026-06-10T12:00:00Z') }));
  afterAll(() => jest.useRealTimers());

  // The title's ending, "watch party", is a World Cup signal, so these events are relevant
  // whatever else they say. `fields` comes last and can replace any default.
  const party = (id: string, title: string, fields: Partial<DiscoveryEvent> = {}) =>
    buildEvent({
      id,
      title: `${title} watch party`,
      cityKey: 'mexico-city',
      startTime: '2026-06-11T18:00:00Z',
      endTime: undefined,
      ...fields,
    });
  const named = party('named', 'Mexico v South Africa', {
    watchPlaceId: 'cantina',
    hereNowCount: 5,
    recentCheckinsCount: -2,
  });
  // Its title names no team, so only the match id can connect it. The spaces around the id check
  // that they are ignored.
  const linked = party('linked', 'Opening', { sourcePayload: { matchId: ' wc2026-001 ' } });
  // Names the same teams as the first party but is over, so it must appear in no result.
  const over = party('over', 'Mexico v South Africa', { startTime: '2026-06-01T18:00:00Z' });

  test.each(worldCupMatches2026.slice(0, 1))(
    'events linked to $id take priority over events that name its teams',
    (match) => {
      // Without a linked event, the names decide. The next line adds a linked event, which pushes
      // the named one out.
      expect(ids(findEventsForWorldCupMatch(match, [named, over]))).toEqual(['named']);
      expect(ids(findEventsForWorldCupMatch(match, [named, linked]))).toEqual(['linked']);
    },
  );

  test('a team’s scene includes the places where its fans meet, and counts the people who are there', () => {
    const places = [
      { id: 'cantina', name: 'La Cantina', venueType: 'bar' },
      { id: 'pub', name: 'Corner Pub' },
      { id: 'laundry', name: 'Laundry' },
    ];
    // The code is untidy on purpose, to check that spaces and case are ignored. Only the cantina
    // hosts one of the team's events.
    expect(ids(findPlacesForTeamScene(' mx ', places, [named]))).toEqual(['cantina']);
    // The 5 people present count, the -2 check-ins count as 0, and the finished party is left out.
    expect(countTeamSceneActiveNow('MX', [named, over])).toBe(5);
  });

  test('a gathering belongs to the team that its host chose, even if no text names the team', () => {
    // The title becomes "Our watch party", so the team can come only from the payload.
    const chosen = party('chosen', 'Our', { sourcePayload: { teamCode: 'BR' } });
    expect(ids(findEventsForTeamScene('BR', [named, chosen]))).toEqual(['chosen']);
  });
});
