/*
 * Checks how a venue's state is chosen, how its events are grouped by day, and how a damaged
 * response is read. All times are relative to a fixed Friday evening, so the results don't depend
 * on the clock.
 */
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';

import { deriveVenuePulseState, groupUpcomingEventsByTiming, parseVenueSocialPulse } from './venuePulse';

const ZONE = 'America/New_York';
const FRIDAY_EVENING = Date.parse('2026-06-12T20:00:00-04:00');
const at = (ms: number) => ({ startTime: new Date(FRIDAY_EVENING + ms).toISOString() });

// The rows pin the priority and the limits: live beats check-ins, 90 minutes and 12 hours are
// still inside their windows, and one millisecond more is quiet. Past starts and unreadable ones
// are ignored.
test.each([
  [{ isLiveNow: true, hasActiveCheckins: true }, [], 'live_now'],
  [{ hasActiveCheckins: true }, [at(10 * MINUTE_MS)], 'active_now'],
  [{}, [at(-MINUTE_MS), at(90 * MINUTE_MS)], 'starting_soon'],
  [{}, [at(12 * HOUR_MS)], 'active_tonight'],
  [{}, [at(12 * HOUR_MS + 1), { startTime: 'soon' }], 'quiet'],
  [{}, [at(-MINUTE_MS)], 'quiet'],
])('a venue with %o and events at %o is %s', (signs, upcomingEvents, state) => {
  const venue = { isLiveNow: false, hasActiveCheckins: false, ...signs, upcomingEvents };
  expect(deriveVenuePulseState(venue, FRIDAY_EVENING)).toBe(state);
});

test('events are grouped by days in the venue’s time zone, not the device’s', () => {
  const events = [
    '2026-06-12T23:00:00-04:00',
    '2026-06-13T01:00:00-04:00',
    '2026-06-14T15:00:00-04:00',
    '2026-06-15T15:00:00-04:00',
    '2026-06-20T15:00:00-04:00',
  ].map((startTime) => ({ startTime }));
  // In UTC it is already Saturday at this moment, so the event at 1:00 would wrongly join tonight.
  // The last event is on a Saturday too, but eight days ahead.
  const [tonight, tomorrow, sunday, monday, nextWeek] = events;
  expect(groupUpcomingEventsByTiming(events, ZONE, FRIDAY_EVENING)).toEqual([
    { group: 'tonight', events: [tonight] },
    { group: 'tomorrow', events: [tomorrow] },
    { group: 'this_weekend', events: [sunday] },
    { group: 'later', events: [monday, nextWeek] },
  ]);

  // Seen from Wednesday, Friday's event is two days away and not on a weekend, so it moves to the
  // last group.
  const wednesday = Date.parse('2026-06-10T12:00:00-04:00');
  expect(groupUpcomingEventsByTiming(events, ZONE, wednesday)).toEqual([
    { group: 'this_weekend', events: [tomorrow, sunday] },
    { group: 'later', events: [tonight, monday, nextWeek] },
  ]);
});

test('a malformed response loses only its invalid parts', () => {
  // Ana is dropped because her check-in has no expiry. Ben stays, because the expiry needs to be
  // non-blank text but isn't parsed as a date.
  expect(
    parseVenueSocialPulse({
      active: { publicActivityBucket: 'crowded' },
      friendsHereNow: [{ userId: 'ana' }, { userId: 'ben', displayName: ' ', checkinExpiresAt: 'later' }],
      friendsGoing: 'nobody',
    }),
  ).toMatchObject({
    activityBucket: 'none',
    friendsHereNow: [{ userId: 'ben', displayName: null }],
    friendsGoing: [],
    friendsFollowingVenue: [],
  });
});
