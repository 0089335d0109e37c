/*
 * Checks the demo pins and markers: none appear without demo data, events at one venue share a
 * pin, and an event finds its markers by id.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { buildDemoPins, fetchMapPinsForCity } from './demoCityPins';
import { getPinsByEventId } from './demoMarkers';

it('gives no demo pins to a build without demo data', async () => {
  expect(await fetchMapPinsForCity('New York')).toEqual([]);
});

it('adds up the demo events of one venue under the first', () => {
  const events = [
    buildEvent({ id: 'early', title: 'Early show', goingCount: 3, tags: ['jazz'] }),
    buildEvent({ id: 'late', title: 'Late show', goingCount: 4, tags: ['jazz', 'late'] }),
  ];
  // The going counts 3 and 4 add up to 7, and the shared tag 'jazz' is listed once.
  expect(buildDemoPins(events, 'york')).toMatchObject([
    { matchLabel: 'Early show', goingCount: 7, venueEventCount: 2, chipTags: ['jazz', 'late'] },
  ]);
  expect(buildDemoPins(events, 'miami')).toEqual([]);
});

it('finds every scene of a demo event', () => {
  // These numbers are positions in the marker list, so a row inserted before them changes the
  // expected ids.
  expect(getPinsByEventId('event_10').map(({ id }) => id)).toEqual(['pin_15', 'pin_16', 'pin_17']);
});
