/*
 * Pins down the limits of "tonight" and of the watch party window, and checks how places and metro
 * events are matched. The fixtures' clock is at noon in New York, which is four hours behind the
 * UTC times in the tables.
 */
import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { filterNearMetroEvents, isOfficialFanZonePlaceRow, isWatchPartyPlace } from './placePredicates';
import { isTonightEvent, isWatchPartyTonightWindow } from './timePredicates';

// 09:45Z is 5:45 in the morning there and still belongs to the night, but 10:00Z, at 6:00,
// doesn't. A start at 9:00, three hours before now, is in the watch party window without being
// tonight; one at 7:00 is in neither.
test.each([
  ['2026-06-12T03:45Z', true, true],
  ['2026-06-12T09:45Z', true, true],
  ['2026-06-12T10:00Z', false, false],
  ['2026-06-11T20:45Z', false, false],
  ['2026-06-11T13:00Z', false, true],
  ['2026-06-11T11:00Z', false, false],
])(
  'at noon in New York, a start of %s is tonight: %p, and in the watch party window: %p',
  (startTime, tonight, inWindow) => {
    const event = buildEvent({ startTime, endTime: undefined });
    expect([isTonightEvent(event, FIXTURE_NOW), isWatchPartyTonightWindow(event, FIXTURE_NOW)]).toEqual([
      tonight,
      inWindow,
    ]);
  },
);

// Just after midnight, two evenings count: the one still running (23:00) and the one to come
// (21:00 the same day). The following evening doesn't.
test.each([
  ['2026-06-11T03:00Z', true],
  ['2026-06-11T14:00Z', false],
  ['2026-06-12T01:00Z', true],
  ['2026-06-13T01:00Z', false],
])('at half past midnight in New York, a start of %s is tonight: %p', (startTime, tonight) => {
  const event = buildEvent({ startTime, endTime: undefined });
  expect(isTonightEvent(event, new Date('2026-06-11T04:30Z'))).toBe(tonight);
});

test('a place counts as a watch party or fan zone because of its texts or its events', () => {
  const bar = { id: 'copper-room', name: 'Copper Room' };
  expect(isWatchPartyPlace({ ...bar, verification: 'verified' })).toBe(false);
  expect(isWatchPartyPlace({ ...bar, spotDescription: 'World Cup viewing party' })).toBe(true);
  // The default event is held at this bar, so changing its category alone changes the result.
  expect(isOfficialFanZonePlaceRow(bar, [buildEvent()])).toBe(false);
  expect(isOfficialFanZonePlaceRow(bar, [buildEvent({ category: 'fan_zone' })])).toBe(true);
});

test('a metro’s events are found by its key, not by its name, and all events are kept if neither is given', () => {
  const local = buildEvent();
  const events = [local, buildEvent({ cityKey: 'miami', venue: { location: { city: 'Miami' } } })];
  expect(filterNearMetroEvents(events, 'nyc-new-jersey')).toEqual([local]);
  expect(filterNearMetroEvents(events, null, 'New York')).toEqual([]);
  expect(filterNearMetroEvents(events, null)).toEqual(events);
});
