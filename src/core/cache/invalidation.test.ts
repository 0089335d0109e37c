import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { HOUR_MS } from '../time/durations';
import { getCached, setCached } from './appDataCache';
import { beginEventRoomCacheWrite, readEventRoomCache, writeEventRoomCache } from './eventRoomCache';
import { readEventsFeedCache, writeEventsFeedCache } from './eventsFeedCache';
import {
  invalidateOnLogout,
  invalidateOnModeContextChange,
  invalidateOnRsvpChange,
  type ModeContextChange,
} from './invalidation';

const feed = [{ id: 'party', isBookmarked: true }];

beforeAll(() => jest.useFakeTimers());
beforeEach(async () => {
  setSignedInUser(ANA_ID);
  await Promise.all([writeEventsFeedCache('miami', feed), writeEventsFeedCache('dallas', feed)]);
});

async function citiesWithFeed(): Promise<string[]> {
  await jest.advanceTimersByTimeAsync(0);
  return [...device.storage.keys()]
    .flatMap((key) => /^feed_cache_events:.*:(\w+)$/.exec(key)?.[1] ?? [])
    .sort();
}

test('a stored feed is visible only to its owner, has no bookmarks, and is returned after a day only if old data is allowed', async () => {
  setSignedInUser(null);
  expect(await readEventsFeedCache('miami')).toBeNull();

  setSignedInUser(ANA_ID);
  await writeEventsFeedCache('miami', []);
  await jest.advanceTimersByTimeAsync(25 * HOUR_MS);
  expect(await readEventsFeedCache('miami')).toBeNull();
  expect(await readEventsFeedCache(' miami ', { allowStale: true })).toEqual([
    { id: 'party', isBookmarked: false },
  ]);
});

test("an RSVP discards running loads of the room's people, but keeps the room's plans and the feeds", async () => {
  const people = beginEventRoomCacheWrite('party', 'people');
  const plans = beginEventRoomCacheWrite('party', 'plans');
  invalidateOnRsvpChange(undefined, ' party ');

  expect(writeEventRoomCache('party', 'people', [], people)).toBe(false);
  expect(writeEventRoomCache('party', 'people', [], plans)).toBe(false);
  expect(writeEventRoomCache('party', 'plans', [], plans)).toBe(true);
  expect(await citiesWithFeed()).toEqual(['dallas', 'miami']);

  setSignedInUser(BEN_ID);
  setSignedInUser(ANA_ID);
  expect(readEventRoomCache('party', 'plans')).toBeNull();
  expect(writeEventRoomCache('party', 'plans', [], plans)).toBe(false);
});

const trip = { travelChanged: true, previousCityKey: 'miami', cityKey: 'dallas' };

test.each<[string, ModeContextChange, string[], string[]]>([
  ['no change', { cityKey: 'dallas' }, ['dallas', 'miami'], ['events:', 'create:']],
  ['a matchday change', { matchdayChanged: true, cityKey: 'dallas' }, ['miami'], ['create:']],
  ['a new trip', trip, ['miami'], []],
  ['a new trip with a loaded feed', { ...trip, preserveDestinationFeedCache: true }, ['dallas'], []],
  [
    'a new trip within the same city',
    { ...trip, cityKey: 'miami', preserveDestinationFeedCache: true },
    ['dallas', 'miami'],
    [],
  ],
])('after %s, only the caches that are still valid are kept', async (_name, change, feedsKept, keysKept) => {
  const keys = ['events:', 'create:'];
  for (const key of keys) setCached(key, true, HOUR_MS);
  invalidateOnModeContextChange(change);

  expect(keys.filter((key) => getCached(key))).toEqual(keysKept);
  expect(await citiesWithFeed()).toEqual(feedsKept);
});

test("sign-out also removes feeds that are still being written, but not the next member's feeds", async () => {
  const writes = [
    writeEventsFeedCache('boston', feed),
    invalidateOnLogout(),
    writeEventsFeedCache('austin', feed),
  ];
  await Promise.all(writes);
  expect(await citiesWithFeed()).toEqual([]);

  const purge = invalidateOnLogout();
  setSignedInUser(BEN_ID);
  await Promise.all([purge, writeEventsFeedCache('toronto', feed)]);
  expect(await citiesWithFeed()).toEqual(['toronto']);
});
