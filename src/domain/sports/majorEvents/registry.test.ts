/*
 * Checks the registry against the real event list: status at the edges of an event's life, the
 * featured order, fixture lookup and the signals that tie an event to its owners. Flags are shared
 * state, so the cases set them and clear them again.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { replaceRemoteFeatureFlags } from '@/core/flags/remoteFlags';

import { getFeaturedMajorEvents, getMajorEventStatus, MAJOR_EVENTS } from './registry';

/**
 * Replaces the whole set, so a flag that isn't named is gone, not merely unchanged.
 */
const setFlags = (...keys: string[]) => replaceRemoteFeatureFlags(new Map(keys.map((key) => [key, true])));

afterEach(() => setFlags());

// The end of the last phase is inclusive: at 04:00 it is still "post_event", one millisecond later
// "archived". Forcing an event active doesn't start it early, and forcing it archived wins over
// that.
test.each([
  ['2026-06-10T23:59:59.999Z', [], 'upcoming'],
  ['2026-06-11T00:00:00.000Z', [], 'active'],
  ['2026-07-19T19:00:00.000Z', [], 'active'],
  ['2026-07-20T04:00:00.000Z', [], 'post_event'],
  ['2026-07-20T04:00:00.001Z', [], 'archived'],
  ['2027-01-01T00:00:00.000Z', ['world_cup_2026_force_active'], 'active'],
  ['2026-05-01T00:00:00.000Z', ['world_cup_2026_force_active'], 'upcoming'],
  ['2026-07-01T00:00:00.000Z', ['world_cup_2026_force_active', 'world_cup_2026_force_archived'], 'archived'],
  ['2026-07-01T00:00:00.000Z', ['super_bowl_lxi_force_archived'], 'active'],
])('at %s with %j the World Cup is %s', (now, flags, status) => {
  setFlags(...flags);
  expect(getMajorEventStatus('world_cup_2026', new Date(now))).toBe(status);
});

// The look-ahead is 21 days to the millisecond, as the two January rows show. In the last row
// status counts before start date, so the coming Olympics precede the Euro.
test.each([
  ['2026-07-25T00:00:00.000Z', []],
  ['2026-08-28T00:00:00.000Z', ['us_open_2026', 'tour_championship_2026']],
  ['2027-01-09T23:59:59.999Z', []],
  ['2027-01-10T00:00:00.000Z', ['super_bowl_lxi']],
  ['2027-06-01T00:00:00.000Z', []],
  ['2028-07-10T00:00:00.000Z', ['la28_olympics', 'euro_2028']],
])('at %s the featured events are %j', (now, ids) => {
  expect(getFeaturedMajorEvents(new Date(now)).map((event) => event.id)).toEqual(ids);
});

test.each(MAJOR_EVENTS)('every fixture of $id has a valid id and is found by that id', ({ matches }) => {
  // Compares the objects themselves, so a repeated id fails too: the lookup would return the first
  // fixture for both.
  const lost = matches
    .allMatches()
    .filter((match) => !matches.idPattern.test(match.id) || matches.getMatchById(match.id) !== match);
  expect(lost).toEqual([]);
});

// One event may have several owners. A flag given as the text 'true' doesn't count, so the last
// row isn't football.
test.each([
  [{ title: 'Superbowl wings' }, ['super_bowl_lxi']],
  [{ title: 'Buffalo  Bills backers' }, ['nfl_2026']],
  [{ title: 'March Madness opener' }, ['basketball_2026', 'march_madness_2027']],
  [{ title: 'Night at Arthur Ashe' }, ['us_open_2026']],
  [{ title: 'Jogos Olímpicos 2028' }, ['la28_olympics']],
  [{ sourcePayload: { match_id: 'wc2026-021' } }, ['world_cup_2026']],
  [{ sourcePayload: { match_id: 5, matchId: 'euro2028-051' } }, ['world_cup_2026', 'euro_2028']],
  [{ sourcePayload: { isCopaAmericaEvent: true, is_nfl_event: 'true' } }, ['copa_america_2027']],
])('an event with %j belongs to %j', (fields, ids) => {
  // The plain base fields carry no signal, which leaves the fields of the case to decide.
  const event = buildEvent({
    title: 'Get-together',
    description: '',
    tags: [],
    category: 'social',
    ...fields,
  });
  const owners = MAJOR_EVENTS.filter(({ relevance }) => relevance.hasSignal(relevance.eventToInput(event)));
  expect(owners.map(({ id }) => id)).toEqual(ids);
});
