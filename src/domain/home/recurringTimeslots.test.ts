/*
 * Checks which events are merged as slots of one listing, what the merged event looks like and
 * where it lands in the list.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { collapseRecurringTimeslots } from './recurringTimeslots';

/**
 * The day goes into a two-digit field behind a fixed zero, so it must be from 1 to 9.
 */
function slot(id: string, day: number, overrides: Partial<DiscoveryEvent> = {}) {
  const startTime = `2030-05-0${day}T20:00:00.000Z`;
  return buildEvent({ id, title: 'Salsa Night', watchPlaceId: 'hall', startTime, ...overrides });
}

// The title of "a" differs only in case and spaces, so it still matches. "other" has another
// organizer and stays separate, although its title, place and time are the same.
test('the slots of an event are merged into the earliest slot, at the position of the first slot in the list', () => {
  const other = slot('other', 1, { organizerId: 'rival' });
  const events = [
    slot('c', 3),
    other,
    slot('a', 1, { title: ' salsa  NIGHT' }),
    slot('b', 2, { localPick: true }),
  ];
  const [folded, ...rest] = collapseRecurringTimeslots(events);

  expect(folded).toMatchObject({ id: 'a', recurringSlotCount: 3, localPick: true, curatorPick: undefined });
  expect(rest).toEqual([other]);
});

// Two of the three slots share a start time, which leaves two different times: too few for the
// default of three, enough for a minimum of two.
test('events are merged only if they have enough different start times and a title', () => {
  const twoEvenings = [slot('a', 1), slot('b', 1), slot('c', 2)];
  const untitled = [1, 2, 3].map((day) => slot(`day-${day}`, day, { title: ' ' }));

  expect(collapseRecurringTimeslots(twoEvenings)).toHaveLength(3);
  expect(collapseRecurringTimeslots(twoEvenings, 2)).toHaveLength(1);
  expect(collapseRecurringTimeslots(untitled)).toHaveLength(3);
});
