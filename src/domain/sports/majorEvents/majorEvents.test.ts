/*
 * Checks the major event modules together, using the real event configurations and fixed dates
 * where a function accepts a time. The cases follow a sport from the order of its moments through
 * its schedule and its surroundings to the events and pictures attached to it. Many cases sit just
 * inside or outside a limit, so a changed window or order shows up here.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { DAY_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { resolveMajorSportsArtworkKey, withMajorSportsArtwork } from './artwork';
import { NFL_2026_MAJOR_EVENT } from './leagueSeasons';
import { findEventsForMajorEventMatch, isMajorEventRelevantInput } from './majorEventFeed';
import { organizeMajorSportsSchedule } from './majorSportsSchedule';
import { getCurrentSportsMomentOrder, resolveMajorSportsStatusKey } from './moments';
import {
  filterMajorSportsAroundEvents,
  filterMajorSportsCuratedLists,
  filterPublicSportsVenuesForAround,
  resolveMajorSportsAroundAnchor,
} from './surroundings';
import { SUPER_BOWL_LX_MAJOR_EVENT } from './tournaments';

test('the sports moments that are on or start soon are listed, with the city’s own moment first', () => {
  const inDecember = new Date('2026-12-27T12:00:00Z');
  // Without a city the ids keep the order of the `MOMENTS` list.
  expect(getCurrentSportsMomentOrder(inDecember)).toEqual(['nfl_2026', 'basketball_2026', 'hockey_2026']);

  const opening = Date.parse('2026-08-23T04:00:00Z');
  // The lead is 7 days, so the tournament is missing 8 days before its start and listed 6 days
  // before.
  expect(getCurrentSportsMomentOrder(opening - 8 * DAY_MS)).not.toContain('us_open_2026');
  expect(getCurrentSportsMomentOrder(opening - 6 * DAY_MS)[0]).toBe('us_open_2026');
  // Both tournaments are current here, and the US Open stands earlier in `MOMENTS`; the city is
  // what moves the other one to the front.
  expect(getCurrentSportsMomentOrder(opening + 3 * DAY_MS, 'atlanta')[0]).toBe('tour_championship_2026');
  // The set of football metros has "minneapolis-st-paul", not "minneapolis", so this also covers
  // the step from a city to its metro.
  expect(getCurrentSportsMomentOrder(opening + 6 * DAY_MS, 'minneapolis')[0]).toBe('nfl_2026');
  // Half a day before the start is 16:00 UTC on 22 August. One day later is 23 August, the day of
  // the start.
  expect(resolveMajorSportsStatusKey('us_open_2026', opening - DAY_MS / 2)).toBe(
    'majorSports.status.startsTomorrow',
  );
  expect(resolveMajorSportsStatusKey('us_open_2026', opening)).toBe('majorSports.status.happeningNow');
});

test('a schedule has later games, recent results and today’s games, which include a game still running since yesterday', () => {
  const row = (id: string, date: string, status: string) => ({ id, date, status });
  // The row "put-off" lands in no section: its day is past, it isn't live, and "postponed" doesn't
  // count as over.
  const sections = organizeMajorSportsSchedule(
    [
      row('later', '2027-01-12', 'scheduled'),
      row('late-night', '2027-01-10', 'live'),
      row('older', '2027-01-08', 'final'),
      row('yesterday', '2027-01-10', 'final'),
      row('put-off', '2027-01-10', 'postponed'),
      row('done', '2027-01-11', 'final'),
    ],
    '2027-01-11',
  );
  const ids = Object.entries(sections).map(([name, rows]) => [
    name,
    rows.map(({ id }: { id: string }) => id),
  ]);
  expect(Object.fromEntries(ids)).toEqual({
    today: ['late-night', 'done'],
    upcoming: ['later'],
    recent: ['yesterday', 'older'],
  });
});

test('a sport’s page lists its events, its guides and verified bars near the member, but golf’s page lists those in the host city', () => {
  const now = new Date('2026-12-27T12:00:00Z');
  const party = (title: string, daysAhead: number) =>
    buildEvent({
      title,
      category: 'watch_party',
      startTime: toIso(now.getTime() + daysAhead * DAY_MS),
      endTime: undefined,
    });
  // The events 29 and 31 days ahead lie on either side of the time window, and the hockey party is
  // near enough but of another sport.
  const events = [party('NFL Watch Party', 29), party('NFL Watch Party', 31), party('Hockey Watch Party', 1)];
  expect(filterMajorSportsAroundEvents(NFL_2026_MAJOR_EVENT, events, now)).toEqual([events[0]]);

  const lists = ['NFL bars', 'Jazz rooms'].map((title) => ({ title, description: null, curatorName: null }));
  expect(filterMajorSportsCuratedLists(NFL_2026_MAJOR_EVENT, lists)).toEqual([lists[0]]);
  // The member's city is trimmed before use. A team sport follows the member, while golf stays
  // with the host city.
  expect(
    resolveMajorSportsAroundAnchor({ hostCityKey: 'x', userCityKey: ' miami ', experienceShape: 'team' }),
  ).toBe('miami');
  expect(
    resolveMajorSportsAroundAnchor({ hostCityKey: 'x', userCityKey: 'miami', experienceShape: 'golf' }),
  ).toBe('x');

  // The blank city must come out as null, the name trimmed, and "Official" must count in spite of
  // its capital letter.
  const bar = {
    id: '0f0e0d0c-0b0a-4908-8706-050403020100',
    name: ' The Post ',
    city_name: ' ',
    address_display: null,
    venue_type: 'sports_bar',
    is_active: true,
    submission_status: 'active',
    verification: 'Official',
    verification_level: null,
    lat: 40,
    lng: -74,
  };
  // Three copies have a bad position or no verification. The last change is empty, so that copy is
  // refused just for repeating a bar already in the list.
  const refused = [{ lat: 0, lng: 0 }, { lat: 91 }, { verification: 'unverified' }, {}].map((change) => ({
    ...bar,
    ...change,
  }));
  expect(filterPublicSportsVenuesForAround([bar, ...refused])).toEqual([
    { id: bar.id, name: 'The Post', cityName: null, addressDisplay: null },
  ]);
});

test('a fixture has the events that are linked to it, or else those that name both teams', () => {
  const match = {
    id: 'nfl2026-x',
    date: '',
    status: 'scheduled',
    hostCityKey: '',
    homeTeam: 'Bills',
    awayTeam: 'Jets',
  };
  // The finder takes no time argument, so the events are placed a day after the real current time
  // instead of on a fixed date.
  const times = { startTime: toIso(Date.now() + DAY_MS), endTime: undefined };
  const named = buildEvent({ id: 'named', title: 'NFL: Jets at Bills', ...times });
  const other = buildEvent({ id: 'other', title: 'NFL: Jets', ...times });
  // The title names neither team, so the match id has to make the connection.
  const linked = buildEvent({
    id: 'linked',
    title: 'Plain',
    ...times,
    sourcePayload: { match_id: match.id },
  });
  const find = (...events: (typeof named)[]) =>
    findEventsForMajorEventMatch(NFL_2026_MAJOR_EVENT, match, events).map(({ id }) => id);
  // The event "other" names the Jets but not the Bills, and one team is not enough.
  expect(find(named, other)).toEqual(['named']);
  // As soon as one event is linked, an event that merely names both teams is left out.
  expect(find(named, linked)).toEqual(['linked']);
});

test('an event that was found by web search counts only after its approval', () => {
  // Both cases have the same title and source, so the review status alone makes the difference;
  // its capital letter doesn't matter.
  const input = { title: 'Super Bowl party', sourceName: 'SerpApi' };
  expect(isMajorEventRelevantInput(SUPER_BOWL_LX_MAJOR_EVENT, { ...input, reviewStatus: 'pending' })).toBe(
    false,
  );
  expect(isMajorEventRelevantInput(SUPER_BOWL_LX_MAJOR_EVENT, { ...input, reviewStatus: 'Approved' })).toBe(
    true,
  );
});

test('only a sports party without a picture gets a picture of its sport', () => {
  const pictureOf = (title: string, image = '') => withMajorSportsArtwork(buildEvent({ title, image })).image;
  expect(pictureOf('NFL week 10 party')).toMatch(/nfl-local-city\.jpg$/);
  expect(pictureOf('NFL week 10 party', 'https://art.example/own.jpg')).toBe('https://art.example/own.jpg');
  expect(pictureOf('Salsa night')).toBe('');
});

// "week 10" must not be taken for "week 1", although it begins with the same characters. The city
// can't give a picture to an event without a sport, as the last row shows.
test.each([
  ['Penguins hockey watch party', 'pittsburgh', 'pittsburgh_hockey'],
  ['US Open night at the bar', 'pittsburgh', 'tennis_around'],
  ['NFL week 10 party', 'austin', 'nfl_local_city'],
  ['NFL week 1 party', 'austin', 'nfl_week_1'],
  ['World Cup reunion', 'austin', 'multi_sport_now'],
  ['Salsa night', 'pittsburgh', null],
])('“%s” in %s has the picture %s', (title, cityKey, key) => {
  expect(resolveMajorSportsArtworkKey({ title, cityKey })).toBe(key);
});
