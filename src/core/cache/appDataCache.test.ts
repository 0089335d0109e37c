import { device } from '@dev/testing/device';

import { delay } from '../async/timeout';
import {
  getCached,
  getOrFetch,
  hydrateCachedFromPersist,
  invalidateCache,
  invalidateCacheAsync,
  readStaleMemoryCache,
} from './appDataCache';

const KEY = 'events:miami';
const answer = (value: string) => async () => value;
const answerAfter = (ms: number, value: string) => () => delay(ms).then(() => value);
const failure = () => Promise.reject(new Error('down'));

beforeAll(() => jest.useFakeTimers());
beforeEach(async () => {
  await invalidateCacheAsync('events:');
  await jest.advanceTimersByTimeAsync(1);
});

test('a cached value is returned while it is fresh, then refreshed once in the background, and fetched again when it is too old', async () => {
  await getOrFetch(KEY, answer('first'));
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await getOrFetch(KEY, failure)).toMatchObject({ data: 'first', stale: false, source: 'memory' });

  await jest.advanceTimersByTimeAsync(1);
  expect([getCached(KEY), readStaleMemoryCache(KEY, 70_000)]).toEqual([undefined, 'first']);
  const refresh = jest.fn(answerAfter(10, 'second'));
  const onBackgroundRefresh = jest.fn();
  const ask = () => getOrFetch(KEY, refresh, { onBackgroundRefresh });
  expect([...(await Promise.all([ask(), ask()])), await ask()]).toMatchObject(
    Array(3).fill({ data: 'first', stale: true }),
  );
  await jest.advanceTimersByTimeAsync(10);
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(onBackgroundRefresh.mock.calls).toEqual([['second'], ['second'], ['second']]);

  await jest.advanceTimersByTimeAsync(120_001);
  expect(await getOrFetch(KEY, answer('third'))).toMatchObject({ data: 'third', cacheHit: false });
});

test.each([
  ['an invalidation', () => invalidateCache('events:')],
  ['a forced refresh', () => undefined],
])('after %s, an earlier slow fetch returns its result but caches nothing', async (cause, overtake) => {
  const slow = getOrFetch(KEY, answerAfter(50, 'old'), { persist: true });
  await jest.advanceTimersByTimeAsync(1);
  overtake();
  await getOrFetch(KEY, answer('new'), { persist: true, forceRefresh: cause === 'a forced refresh' });
  await jest.advanceTimersByTimeAsync(50);

  expect((await slow).data).toBe('old');
  expect(getCached(KEY)).toBe('new');
  expect(device.storage.get(`app_data_cache:${KEY}`)).toContain('new');
});

test('the least recently used values are removed, but none that a caller waits for', async () => {
  const slow = getOrFetch('events:slow', answerAfter(50, 'late'));
  await getOrFetch(KEY, answer('used'));
  await getOrFetch('events:unused', answer('unused'));
  for (let box = 0; box < 250; box += 1) {
    await getOrFetch(`events:${box}`, answer('box'));
    await getOrFetch(KEY, failure);
  }
  await jest.advanceTimersByTimeAsync(50);
  await slow;
  expect(['events:slow', KEY, 'events:unused'].map(getCached)).toEqual(['late', 'used', undefined]);
});

test('a failed fetch returns a cached value, but never one that `shouldCache` refused', async () => {
  await getOrFetch(KEY, answer('partial'), { shouldCache: () => false });
  await expect(getOrFetch(KEY, failure)).rejects.toThrow('down');

  await getOrFetch(KEY, answer('whole'));
  expect(await getOrFetch(KEY, failure, { forceRefresh: true })).toMatchObject({
    data: 'whole',
    stale: true,
  });
});

test('an invalidated copy on the device is never used again, even within the same millisecond', async () => {
  invalidateCache('events:');
  await getOrFetch(KEY, answer('stored'), { persist: true });
  device.storage.set(
    'app_data_cache:events:dallas',
    JSON.stringify({ value: 'x', cachedAt: Date.now(), ttlMs: 1000 }),
  );
  invalidateCache('events:');

  expect(await hydrateCachedFromPersist(KEY)).toBeUndefined();
  expect(await hydrateCachedFromPersist('events:dallas')).toBeUndefined();
  await jest.advanceTimersByTimeAsync(0);
  expect(device.storage.size).toBe(0);
});

test('a fresh copy on the device is restored into memory', async () => {
  device.storage.set(
    `app_data_cache:${KEY}`,
    JSON.stringify({ value: 'kept', cachedAt: Date.now(), ttlMs: 1000 }),
  );
  expect(await hydrateCachedFromPersist(KEY)).toBe('kept');
  expect(getCached(KEY)).toBe('kept');
});
