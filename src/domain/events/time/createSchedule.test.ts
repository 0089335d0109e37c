/*
 * Follows local dates and times through their conversion to UTC, the correction of end times, the
 * bounds of a day, and the closing of RSVPs. Many cases sit on an edge, such as a change of the
 * clocks, midnight or the shortest permitted duration. New York is four hours behind UTC in the
 * June cases.
 */
import { civilClockToUtcIso } from './createClock';
import {
  applyCreateStartTimeUpdate,
  normalizeOvernightEndTime,
  resolveEventScheduleUtc,
} from './createSchedule';
import { getTodayBoundsInTimezone } from './eventTimeZone';
import {
  overlayWatchEventListingExtras,
  parseListedCapacity,
  watchEventListingColumns,
} from './listingColumns';
import { canSubmitGoingMaybeRsvp, resolveRsvpClosesAtIso } from './rsvpWindow';

const NEW_YORK = 'America/New_York';
const cityKey = 'nyc-new-jersey';

// On 8 March the clocks skip 02:30, and the result is 03:30 summer time. On 1 November 01:30
// occurs twice, and the first one is taken.
test.each([
  ['2026-06-11', '19:30', '2026-06-11T23:30:00.000Z'],
  ['2026-03-08', '02:30', '2026-03-08T07:30:00.000Z'],
  ['2026-11-01', '01:30', '2026-11-01T05:30:00.000Z'],
  ['2026-02-31', '12:00', '2026-03-03T17:00:00.000Z'],
  ['2026-06-11', '9:30', null],
  ['June 11', '19:30', null],
])('the local time %s %s in New York is %s in UTC', (date, time, instant) => {
  expect(civilClockToUtcIso(date, time, NEW_YORK)).toBe(instant);
});

// An end at or before the start belongs to the next day, so 20:00 to 20:00 lasts 24 hours. Thirty
// minutes is just long enough, and twenty gives no schedule.
test.each([
  ['22:00', '02:00', '2026-06-12T06:00:00.000Z'],
  ['20:00', '20:00', '2026-06-13T00:00:00.000Z'],
  ['20:00', '20:30', '2026-06-12T00:30:00.000Z'],
  ['20:00', '20:20', undefined],
])(
  'an event from %s to %s ends at %s, in the city’s time zone if the given one is unknown',
  (startTime, endTime, endsAt) => {
    const schedule = resolveEventScheduleUtc({
      date: '2026-06-11',
      startTime,
      endTime,
      cityKey,
      timeZone: 'Mars/Base',
    });
    expect(schedule?.endsAt).toBe(endsAt);
  },
);

// An end of 18:00 after a start at 19:00 is valid, as it means the next day. Without a date
// nothing can be validated, so the end becomes the start plus two hours.
test.each([
  ['19:00', '19:15', '2026-06-11', '21:00'],
  ['19:00', '18:00', '2026-06-11', '18:00'],
  ['19:00', '18:00', '', '21:00'],
  ['23:30', '', '2026-06-11', '01:30'],
])('after a new start at %s, the end %p on %p becomes %s', (nextStartTime, endTime, date, expected) => {
  expect(applyCreateStartTimeUpdate({ nextStartTime, endTime, date }).endTime).toBe(expected);
});

test('an end at 12:00 means midnight for an event that starts in the evening', () => {
  expect(['20:00', '12:00'].map((start) => normalizeOvernightEndTime(start, '12:00'))).toEqual([
    '00:00',
    '12:00',
  ]);
});

test('the day the clocks go forward has 23 hours, and the next day begins where it ends', () => {
  // 02:00 UTC is still 22:00 on 8 March in New York. This call also fills the cache for the zone.
  expect(getTodayBoundsInTimezone(new Date('2026-03-09T02:00Z'), NEW_YORK)).toEqual({
    dayKey: '2026-03-08',
    startIso: '2026-03-08T05:00:00.000Z',
    endIso: '2026-03-09T04:00:00.000Z',
  });
  // This instant is exactly the end of the cached day, which is exclusive, so the cached bounds
  // must not be used again.
  expect(getTodayBoundsInTimezone(new Date('2026-03-09T04:00Z'), NEW_YORK).dayKey).toBe('2026-03-09');
});

test('a deadline without a time closes RSVPs at 23:59 in the city', () => {
  // The unreadable first value must not hide the usable second one.
  const sourcePayload = { rsvp_closes_at: 'unreadable', rsvpDeadline: '2026-06-20' };
  const rsvpClosesAt = resolveRsvpClosesAtIso({ sourcePayload, cityKey });
  const closeMs = Date.parse('2026-06-21T03:59Z');

  // The closing instant itself still counts as open.
  expect(canSubmitGoingMaybeRsvp({ lifecycle: 'scheduled', rsvpClosesAt, nowMs: closeMs })).toBe(true);
  expect(canSubmitGoingMaybeRsvp({ lifecycle: 'scheduled', rsvpClosesAt, nowMs: closeMs + 1 })).toBe(false);
});

test('capacity and deadline stay the same after they are stored and read again, and an invalid capacity is refused', () => {
  const extras = { eventCapacity: '250', rsvpDeadline: '2026-06-20 18:30' };
  const { listed_capacity, rsvp_closes_at } = watchEventListingColumns({ ...extras, cityKey });
  const row = { listedCapacity: listed_capacity, rsvpClosesAt: rsvp_closes_at, cityKey };

  expect(overlayWatchEventListingExtras(null, row)).toEqual(extras);
  expect(['0', '100001', '12.5', '-3', '250 people'].filter(parseListedCapacity)).toEqual([]);
});
