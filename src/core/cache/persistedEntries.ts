import { COPY_PREFIXES, keyValueStorage } from '@/platform/storage/keyValueStorage';

import { scheduleIdleWork } from '../async/idleWork';
import { singleFlight } from '../async/inFlight';
import { createKeyedQueue } from '../async/queue';
import { readStoredJson } from '../storage/storedJson';
import { type CacheEntry, isCacheEntry } from './cacheEntry';

// The cache's copies on the device. The app also works without them, so errors here are ignored.

const STORAGE_PREFIX = COPY_PREFIXES.appData;

const queue = createKeyedQueue();

// Simultaneous callers share one read, because one change invalidates several prefixes at the same time.
const listStorageKeys = singleFlight(() => keyValueStorage.getAllKeys().catch(() => []));

function inTurn<T>(key: string, task: (storageKey: string) => Promise<T>): Promise<T | undefined> {
  return queue.run(key, () => task(STORAGE_PREFIX + key)).catch(() => undefined);
}

async function readEntry(storageKey: string): Promise<CacheEntry | undefined> {
  const stored = await readStoredJson(storageKey, {
    feature: 'app_data_cache',
    source: 'readPersistedEnvelope',
  });
  return isCacheEntry(stored) ? stored : undefined;
}

export function readPersistedEntry(key: string): Promise<CacheEntry | undefined> {
  return inTurn(key, readEntry);
}

export function persistEntry(key: string, entry: CacheEntry, isStillCurrent: () => boolean): void {
  // Wait until the thread is idle, because converting a whole feed to JSON would delay the screen that waits for it.
  scheduleIdleWork(
    () =>
      void inTurn(key, async (storageKey) => {
        if (isStillCurrent()) await keyValueStorage.setItem(storageKey, JSON.stringify(entry));
      }),
  );
}

export function removePersistedEntry(key: string): Promise<void> {
  return inTurn(key, (storageKey) => keyValueStorage.removeItem(storageKey));
}

/** Keeps a copy that was stored after the given time. */
export function removePersistedEntryUpTo(key: string, time: number): Promise<void> {
  return inTurn(key, async (storageKey) => {
    const entry = await readEntry(storageKey);
    if (!entry || entry.cachedAt <= time) await keyValueStorage.removeItem(storageKey);
  });
}

export async function removePersistedEntriesUpTo(prefix: string, time: number): Promise<void> {
  const keys = (await listStorageKeys())
    .filter((storageKey) => storageKey.startsWith(STORAGE_PREFIX + prefix))
    .map((storageKey) => storageKey.slice(STORAGE_PREFIX.length));
  await Promise.all(keys.map((key) => removePersistedEntryUpTo(key, time)));
}
