/*
 * Checks the edges of the matchday windows to the millisecond, against a fixed clock. The events
 * are basketball watch parties whose ids carry their distance from NOW, so the expected lists can
 * be read as hours.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { filterYearRoundMatchdayEvents, selectMatchdayComingUpEvents } from './matchdayWindows';

const NOW = new Date('2026-12-27T12:00:00Z');
/**
 * partyIn(48, 1) starts one millisecond past the 48-hour edge and gets the id 'in-48-1'.
 */
const partyIn = (hours: number, ms = 0) =>
  buildEvent({
    id: `in-${hours}-${ms}`,
    title: 'Basketball Watch Party',
    category: 'watch_party',
    startTime: toIso(NOW.getTime() + hours * HOUR_MS + ms),
    endTime: undefined,
  });
const idsOf = (events: { id: string }[]) => events.map(({ id }) => id);

test('a matchday covers the next 48 hours, 14 days with `randomMatchday`, or the days of a trip', () => {
  const events = [
    partyIn(-1),
    partyIn(48),
    partyIn(48, 1),
    partyIn(14 * 24),
    partyIn(14 * 24, 1),
    partyIn(-9),
  ];
  // A party that began an hour ago still counts, but one that began nine hours ago does not.
  expect(idsOf(filterYearRoundMatchdayEvents(events, NOW))).toEqual(['in--1-0', 'in-48-0']);
  expect(filterYearRoundMatchdayEvents(events, NOW, { randomMatchday: true })).toHaveLength(4);
  // 336 hours are 14 days, so both parties fall on 10 January, the first day of the trip.
  const dateWindow = { startDate: '2027-01-10', endDate: '2027-01-12' };
  expect(idsOf(filterYearRoundMatchdayEvents(events, NOW, { dateWindow }))).toEqual(['in-336-0', 'in-336-1']);
});

test('the coming-up list has the events that start within a week, but not within the next two days', () => {
  const events = [partyIn(168), partyIn(168, 1), partyIn(48), partyIn(48, 1)];
  expect(idsOf(selectMatchdayComingUpEvents(events, NOW))).toEqual(['in-48-1', 'in-168-0']);
  expect(selectMatchdayComingUpEvents(events, NOW, 0)).toEqual([]);
});
