/*
 * Checks how status, visibility, deletion and the clock together decide an event's lifecycle, and
 * what follows for the feeds and for check-in. The clock is fixed at 11:00 UTC on 11 June 2026, so
 * the times in the tables can be compared with it directly. An event without an end is taken to
 * last four hours.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import {
  canCheckInToEvent,
  isPastOrEndedEvent,
  lifecycleInputFromDiscoveryEvent,
  resolveEventLifecycle,
  type EventLifecycleInput,
} from './eventLifecycle';
import { filterMainFeedEvents, filterPastFeedEvents, getEventTimeStatus } from './eventTimeStatus';

const at = (time: string, day = 11) => `2026-06-${day}T${time}Z`;
const NOW = new Date(at('11:00'));

// Deletion and hidden visibility come before the status, and a fixed status comes before the
// clock. A rescheduled event keeps that name only until it starts.
test.each<[EventLifecycleInput, string]>([
  [{ status: 'CANCELED ', deletedAt: at('09:00') }, 'hidden'],
  [{ status: 'cancelled', visibility: 'hidden' }, 'hidden'],
  [{ status: 'CANCELED ', startTime: at('20:00') }, 'cancelled'],
  [{ status: 'postponed', startTime: at('01:00') }, 'postponed'],
  [{ status: 'rescheduled', startTime: at('20:00') }, 'rescheduled'],
  [{ status: 'rescheduled', startTime: at('10:00') }, 'live'],
  [{ status: 'completed', startTime: at('20:00') }, 'ended'],
  [{ status: 'published', startTime: 'soon' }, 'ended'],
  [{ status: 'published', startTime: at('12:00') }, 'scheduled'],
])('an event with %j is %s', (input, lifecycle) => {
  expect(resolveEventLifecycle(input, NOW)).toBe(lifecycle);
});

test('a festival is still live on its second day, when an ordinary event has ended', () => {
  // `NOW` is 25 hours after this start. The ordinary event is cut off after 24 hours, although its
  // end is two days away.
  const times = { startTime: at('10:00', 10), endTime: at('23:00', 13) };
  const lifecycleOf = (isFestivalHub: boolean) =>
    resolveEventLifecycle(lifecycleInputFromDiscoveryEvent(buildEvent({ ...times, isFestivalHub })), NOW);

  expect(lifecycleOf(true)).toBe('live');
  expect(lifecycleOf(false)).toBe('ended');
});

// The lifecycle is `postponed` in both cases, so only the times differ. A start at 01:00 gives an
// end at 05:00, which has passed.
test('a postponed event is past only after its original end', () => {
  expect(isPastOrEndedEvent({ status: 'postponed', startTime: at('20:00') }, NOW)).toBe(false);
  expect(isPastOrEndedEvent({ status: 'postponed', startTime: at('01:00') }, NOW)).toBe(true);
});

// A start at 07:00 ends at exactly 11:00 and still counts as live; a millisecond earlier is past.
// At the other edge, 14:00 is exactly 180 minutes away.
test.each([
  ['06:59:59.999', 'past'],
  ['07:00', 'live'],
  ['11:00', 'live'],
  ['14:00', 'starting_soon'],
  ['14:00:00.001', 'upcoming'],
])('at 11:00, an event with a start at %s and no end is %s', (start, status) => {
  expect(getEventTimeStatus({ startTime: at(start) }, NOW)).toBe(status);
});

test('the main feed starts with live events, and the past feed with the latest past events', () => {
  // Each id is also the start time. `none` makes an unreadable start, which counts as past and is
  // sorted to the end.
  const times = ['20:00', 'none', '01:00', '09:00', '12:00', '02:00', '18:00'];
  const events = times.map((id) => ({ id, startTime: at(id) }));

  expect(filterMainFeedEvents(events, NOW).map(({ id }) => id)).toEqual(['09:00', '12:00', '18:00', '20:00']);
  expect(filterPastFeedEvents(events, NOW).map(({ id }) => id)).toEqual(['02:00', '01:00', 'none']);
});

test('check-in is possible from an hour before the start to an hour after the end, but not for a postponed event', () => {
  const openAt = (now: string) =>
    canCheckInToEvent('scheduled', { startTime: at('20:00'), now: new Date(now) });

  // The event ends at midnight, so check-in closes at 01:00 on 12 June. Both limits are inclusive.
  expect([at('18:59'), at('19:00'), at('01:00', 12), at('01:01', 12)].map(openAt)).toEqual([
    false,
    true,
    true,
    false,
  ]);
  expect(canCheckInToEvent('live')).toBe(true);
  expect(canCheckInToEvent('postponed', { startTime: at('11:00'), now: NOW })).toBe(false);
});
