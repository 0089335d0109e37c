import { COPY_PREFIXES, keyValueStorage } from '@/platform/storage/keyValueStorage';

import { createKeyedQueue } from '../async/queue';
import { currentSessionOwnerId } from '../session/account';
import { readStoredJson } from '../storage/storedJson';
import { DAY_MS } from '../time/durations';
import { toIso, parseInstant } from '../time/instants';
import { isRecord, readArray, readNumber, readRecord } from '../values/read';

// The last successfully loaded feed for each owner and city.

export const EVENTS_FEED_CACHE_SCHEMA_VERSION = 5;
const KEY_PREFIX = COPY_PREFIXES.feeds;
const FRESH_MS = DAY_MS;

type FeedEvent = { id: string; isBookmarked?: boolean };

type EventsFeedCacheRecord = {
  cityKey: string;
  ownerId: string;
  events: FeedEvent[];
  cachedAt: string;
  schemaVersion: number;
};

interface ReadOptions<Event> {
  allowStale?: boolean;
  mayKeep?: (event: Event, ageMs: number) => boolean;
}

const queue = createKeyedQueue();
let clearGeneration = 0;
let runningClear: { owner: string; done: Promise<void> } | undefined;

const currentOwner = () => currentSessionOwnerId() ?? 'guest';
const storageKey = (owner: string, cityKey: string) => `${KEY_PREFIX}${owner}:${cityKey}`;

/** Earlier versions of the app stored one feed for each city, which all accounts shared. */
const removeUnscopedRecord = (cityKey: string) => keyValueStorage.removeItem(KEY_PREFIX + cityKey);

export function stripAccountDerivedEventFields<Event extends FeedEvent>(events: readonly Event[]): Event[] {
  return events.map((event) => ({ ...event, isBookmarked: false }));
}

export async function readEventsFeedCache<Event extends FeedEvent>(
  city: string | null | undefined,
  { allowStale = false, mayKeep }: ReadOptions<Event> = {},
): Promise<Event[] | null> {
  const cityKey = city?.trim();
  if (!cityKey || runningClear) return null;

  const owner = currentOwner();
  const generation = clearGeneration;
  const record = readRecord(
    await readStoredJson(storageKey(owner, cityKey), {
      feature: 'events_feed_cache',
      source: 'readEventsFeedCache',
    }),
  );
  if (generation !== clearGeneration || owner !== currentOwner()) return null;
  if (record.cityKey !== cityKey || record.ownerId !== owner) return null;
  if ((readNumber(record.schemaVersion) ?? 1) < EVENTS_FEED_CACHE_SCHEMA_VERSION) return null;
  const ageMs = Date.now() - (parseInstant(record.cachedAt) ?? -Infinity);
  if (!allowStale && ageMs > FRESH_MS) return null;

  // The schema version guarantees the shape of an event's other fields.
  const events = readArray(record.events)
    .filter((event): event is Event => isRecord(event) && typeof event.id === 'string')
    .filter((event) => mayKeep?.(event, ageMs) ?? true);
  return events.length > 0 ? events : null;
}

export async function writeEventsFeedCache(
  city: string | null | undefined,
  events: readonly FeedEvent[],
): Promise<void> {
  const cityKey = city?.trim();
  const ownerId = currentOwner();
  if (!cityKey || events.length === 0 || runningClear?.owner === ownerId) return;

  const record: EventsFeedCacheRecord = {
    cityKey,
    ownerId,
    events: stripAccountDerivedEventFields(events),
    cachedAt: toIso(Date.now()),
    schemaVersion: EVENTS_FEED_CACHE_SCHEMA_VERSION,
  };
  const key = storageKey(ownerId, cityKey);
  // If the cache is being cleared, wait until that has ended. But don't wait for a clearing that starts later: it waits
  // for this write, so both would wait forever.
  const earlierClear = runningClear?.done;
  await queue
    .run(key, async () => {
      await earlierClear;
      if (currentOwner() !== ownerId) return;
      await keyValueStorage.setItem(key, JSON.stringify(record));
      await removeUnscopedRecord(cityKey);
    })
    .catch(() => undefined);
}

/** Without a city, clears every city of every owner. */
export async function clearEventsFeedCache(city?: string | null): Promise<void> {
  const cityKey = city?.trim();
  if (!cityKey) return clearAllEventsFeedCaches();

  const key = storageKey(currentOwner(), cityKey);
  await queue
    .run(key, async () => {
      await keyValueStorage.removeItem(key);
      await removeUnscopedRecord(cityKey);
    })
    .catch(() => undefined);
}

async function removeAllRecords(): Promise<void> {
  await queue.settled();
  const keys = await keyValueStorage.getAllKeys();
  await keyValueStorage.multiRemove(keys.filter((key) => key.startsWith(KEY_PREFIX)));
}

export function clearAllEventsFeedCaches(): Promise<void> {
  if (!runningClear) {
    clearGeneration += 1;
    const done = removeAllRecords()
      .catch(() => undefined)
      .finally(() => {
        runningClear = undefined;
      });
    runningClear = { owner: currentOwner(), done };
  }
  return runningClear.done;
}
