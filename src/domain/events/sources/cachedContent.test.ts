/*
 * Checks the age limit for cached listings by writing a feed and reading it back under a fake
 * clock.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { readEventsFeedCache, writeEventsFeedCache } from '@/core/cache/eventsFeedCache';
import { HOUR_MS } from '@/core/time/durations';

import { mayShowCachedEvent } from './cachedContent';

afterEach(() => jest.useRealTimers());

test('after a day, a cached feed no longer shows Ticketmaster’s listings', async () => {
  jest.useFakeTimers();
  await writeEventsFeedCache('miami', [
    buildEvent({ id: 'own' }),
    buildEvent({ id: 'sold', sourceName: 'Ticketmaster Discovery API' }),
  ]);
  const read = () => readEventsFeedCache('miami', { allowStale: true, mayKeep: mayShowCachedEvent });

  // An age equal to the limit is still allowed, so both events remain after exactly 24 hours, and
  // one more millisecond drops the listing.
  jest.advanceTimersByTime(24 * HOUR_MS);
  expect(await read()).toHaveLength(2);
  jest.advanceTimersByTime(1);
  expect(await read()).toMatchObject([{ id: 'own' }]);
});
