/*
 * Checks how events become typed markers and city clusters.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { buildCityClustersFromEvents, buildMapPinsFromEvents } from './eventMarkers';

it('marks each event, and clusters them by city where the first one is', () => {
  const events = [
    buildEvent({ category: 'food' }),
    buildEvent({ category: 'comedy', venue: { location: { city: 'Miami' } } }),
    buildEvent({ category: 'music', venue: { location: { coordinates: [40.8, -73.9] } } }),
  ];

  expect(buildMapPinsFromEvents(events).map(({ type }) => type)).toEqual([
    'food',
    'live_event',
    'people_crowd',
  ]);
  // The third event lies at 40.8, -73.9, yet the New York cluster stays at 40.73, -73.99; a mean
  // would have moved it to 40.765.
  expect(buildCityClustersFromEvents(events)).toMatchObject([
    { id: 'city_new_york', eventCount: 2, coordinates: [40.73, -73.99], dominantCategory: 'food' },
    { id: 'city_miami', eventCount: 1 },
  ]);
});
