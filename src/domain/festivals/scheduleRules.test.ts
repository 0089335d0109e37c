/*
 * Tests the schedule rules, and the choice of home modules, against sets on one UTC day. `at`
 * turns a clock time into milliseconds, which the lifecycle tests pass in as "now" so that they
 * don't depend on the real clock. `set` builds a session from two such times, and its id is its
 * start time, so most expected results read as times.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import type { FestivalSession } from './festivalSession';
import { selectFestivalHomeModules } from './homeModules';
import {
  detectFestivalScheduleOverlaps,
  filterFestivalSessions,
  findNowAndNextSessions,
  formatFestivalSessionTimeRange,
  resolveFestivalSessionLifecycle,
} from './scheduleRules';

const at = (time: string) => Date.parse(`2026-08-07T${time}Z`);

/**
 * `changes` is spread last and so overrides the defaults. Two sets with the same start share an id
 * unless a test changes it.
 */
function set(start: string, end: string, changes: Partial<FestivalSession> = {}): FestivalSession {
  return {
    id: start,
    parentEventId: 'f',
    title: '',
    artistName: 'Ana',
    festivalDay: '2026-08-07',
    startsAt: new Date(at(start)).toISOString(),
    endsAt: new Date(at(end)).toISOString(),
    timezone: 'America/New_York',
    stageName: 'Main Stage',
    stageType: 'main',
    status: 'scheduled',
    sourceUrl: null,
    sourceVersion: null,
    saved: false,
    socialRoomId: null,
    ...changes,
  };
}

// The times sit on the edges of the rules: 19:30 is exactly 30 minutes before the start and
// already counts as soon, and the end time itself counts as ended.
test.each([
  ['19:29', 'upcoming'],
  ['19:30', 'starting_soon'],
  ['20:00', 'live'],
  ['21:00', 'ended'],
])('at %s a festival set from 20:00 to 21:00 is %s', (time, lifecycle) => {
  expect(resolveFestivalSessionLifecycle(set('20:00', '21:00'), at(time))).toBe(lifecycle);
});

test('a festival set that is about to start is listed as "soon", and a moved set is skipped', () => {
  // The sets are out of order on purpose. By its times alone the moved set would be live at 20:30,
  // and its earlier start would make it "now".
  const sets = [
    set('22:00', '23:00'),
    set('20:40', '21:00'),
    set('20:00', '21:00'),
    set('19:00', '21:00', { status: 'moved' }),
  ];
  expect(findNowAndNextSessions(sets, at('20:30'))).toMatchObject({
    now: { id: '20:00' },
    soon: { id: '20:40' },
    next: { id: '22:00' },
  });
});

test('only overlapping festival sets clash', () => {
  // The first two sets only touch at 21:00, so they don't clash.
  expect(
    detectFestivalScheduleOverlaps([set('20:00', '21:00'), set('21:00', '22:00'), set('19:30', '20:30')]),
  ).toMatchObject([{ a: { id: '19:30' }, b: { id: '20:00' } }]);
});

test('a search ignores case and accents, and times are in the festival’s time zone', () => {
  const ines = set('20:00', '21:00', { artistName: 'Inés' });
  expect(filterFestivalSessions([set('19:00', '20:00'), ines], { query: ' INES main' })).toEqual([ines]);
  // In August New York is four hours behind UTC, so 20:00Z is 4:00 PM. `\s` also accepts the
  // special spaces that formatters can put before "PM".
  expect(formatFestivalSessionTimeRange(ines, 'en')).toMatch(/^4:00\sPM–5:00\sPM\sEDT$/);
});

test('events marked as festivals come before those detected by their title, and ticket offers are left out', () => {
  const { festivalHubs, aroundCity } = selectFestivalHomeModules([
    buildEvent({ id: 'inferred', title: ' Vozo Vidod Eder 2026 ' }),
    buildEvent({ id: 'offer', discoveryEntityKind: 'ticket_offer' }),
    buildEvent({ id: 'marked', isFestivalHub: true }),
    buildEvent({ id: 'gig' }),
  ]);
  expect([festivalHubs, aroundCity].map((list) => list.map(({ id }) => id))).toEqual([
    ['marked', 'inferred'],
    ['gig'],
  ]);
});
