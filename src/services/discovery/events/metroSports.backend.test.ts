import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchPublicMetroSportsEventsForDiscovery } from './metroSports';

const app = setUpApp();
const GAME = { event_category: 'sports', city_key: 'brooklyn', lat: 40.68, lng: -73.97 };

test('a metro returns its own public sports events for the next thirty days', async () => {
  await Promise.all(
    [
      { title: 'Borough derby' },
      { title: 'Next season opener', starts_at: hoursFromNow(24 * 40) },
      { title: 'Jazz trio', event_category: 'music' },
      { title: 'Miami derby', city_key: 'miami', lat: 25.77, lng: -80.19 },
      { title: 'Backyard final', visibility: 'private' },
    ].map((event) => insertEvent(app.backend, { ...GAME, ...event })),
  );
  const read = () => fetchPublicMetroSportsEventsForDiscovery({ cityKey: 'nyc-new-jersey' });
  expect((await read()).events.map(({ title }) => title)).toEqual(['Borough derby']);

  app.goOffline();
  expect(await read()).toMatchObject({ events: [], sourceStatus: 'fallback' });
});
