import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';
import { buildEvent } from '@dev/testing/fixtures/events';

import { writeEventsFeedCache } from '@/core/cache/eventsFeedCache';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { fetchCityPulseEventCardsFromFoundation } from './cityCards';

setUpApp({ sampleData: true });
afterEach(() => jest.restoreAllMocks());

/**
 * Stores a feed for the city, and delays the request for a new one. Returns a function that lets the request continue.
 */
async function slowDown(cityKey: string, onHeld?: (release: () => void) => void) {
  const stored = buildEvent({ title: 'Stored', startTime: hoursFromNow(2), endTime: hoursFromNow(4) });
  await writeEventsFeedCache(cityKey, [stored]);

  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  device.interceptNextRequest('/rest/v1/', (send) => {
    onHeld?.(release);
    return released.then(send);
  });
  return release;
}

it('shows the device’s copy while the network is slow, and the response when it arrives', async () => {
  const release = await slowDown('miami');
  const onFreshAfterStaleFallback = jest.fn();
  expect(await fetchCityPulseEventCardsFromFoundation({ onFreshAfterStaleFallback }, 'miami')).toMatchObject({
    items: [{ title: 'Stored' }],
    debugReason: 'city_discovery_persisted',
  });

  release();
  await eventually(() =>
    expect(onFreshAfterStaleFallback.mock.calls).toMatchObject([[{ debugReason: 'city_discovery_fresh' }]]),
  );
});

it('prefers a response that arrives while the device’s copy is being read', async () => {
  await slowDown('nyc-new-jersey', (release) => {
    jest.spyOn(keyValueStorage, 'getItem').mockImplementation((key) => {
      if (!key.startsWith('feed_cache_events:')) return Promise.resolve(null);
      release();
      return new Promise(() => {});
    });
  });
  expect(await fetchCityPulseEventCardsFromFoundation({}, 'nyc-new-jersey')).toMatchObject({
    debugReason: 'city_discovery_fresh',
  });
});
