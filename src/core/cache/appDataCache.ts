import { createInFlight } from '../async/inFlight';
import { MINUTE_MS } from '../time/durations';
import { type CacheEntry, isFresh, isWithinAge } from './cacheEntry';
import {
  persistEntry,
  readPersistedEntry,
  removePersistedEntriesUpTo,
  removePersistedEntry,
  removePersistedEntryUpTo,
} from './persistedEntries';

export type CacheOptions<T> = {
  ttlMs?: number;
  /** An expired value that is younger than this is served while it is refreshed. */
  staleTtlMs?: number;
  forceRefresh?: boolean;
  /** Also keep the value on the device, as JSON. */
  persist?: boolean;
  shouldCache?: (value: T) => boolean;
  onBackgroundRefresh?: (value: T) => void;
};

export type CacheResult<T> = {
  data: T;
  cacheHit: boolean;
  stale: boolean;
  source: 'memory' | 'persist' | 'network';
};

type Hit = { entry: CacheEntry; source: 'memory' | 'persist' };

/**
 * The cached value and the running requests of one key. Invalidating the key or forcing a refresh replaces the slot. A
 * request of a replaced slot still answers its callers, but stores nothing.
 */
type Slot = {
  entry?: CacheEntry;
  request?: Promise<CacheResult<unknown>>;
  refresh?: Promise<CacheEntry | undefined>;
};

type Request<T> = CacheOptions<T> & {
  key: string;
  slot: Slot;
  fetchValue: () => Promise<T>;
  ttlMs: number;
  staleTtlMs: number;
};

const MAX_SLOTS = 200;

const slots = new Map<string, Slot>();
const invalidatedAt = new Map<string, number>();
const hydrations = createInFlight<unknown>();

/** The values of a key always have the same type, but only its callers know the type. */
function asCallersType<T>(value: unknown): T {
  return value as T;
}

/** Without a limit, the cache would grow with each area that the member looks at on the map. */
function openSlot(key: string, slot: Slot = slots.get(key) ?? {}): Slot {
  slots.delete(key);
  slots.set(key, slot);
  for (const [oldKey, { request, refresh }] of slots) {
    if (slots.size <= MAX_SLOTS) break;
    if (!request && !refresh) slots.delete(oldKey);
  }
  return slot;
}

function isLive({ key, slot }: { key: string; slot: Slot }): boolean {
  return slots.get(key) === slot;
}

function latestInvalidation(key: string): number {
  let latest = 0;
  for (const [prefix, time] of invalidatedAt) {
    if (key.startsWith(prefix)) latest = Math.max(latest, time);
  }
  return latest;
}

function store<T>(request: Request<T>, value: T): CacheEntry | undefined {
  const { key, slot, ttlMs } = request;
  if (!isLive(request) || request.shouldCache?.(value) === false) return undefined;

  // `cachedAt` must be later than the last invalidation, even within the same millisecond.
  const entry = { value, cachedAt: Math.max(Date.now(), latestInvalidation(key) + 1), ttlMs };
  slot.entry = entry;
  if (request.persist) persistEntry(key, entry, () => slots.get(key)?.entry === entry);
  return entry;
}

async function readUsableCopy(key: string, staleTtlMs: number): Promise<CacheEntry | undefined> {
  const copy = await readPersistedEntry(key);
  if (!copy || copy.cachedAt <= latestInvalidation(key)) return undefined;
  if (isFresh(copy) || isWithinAge(copy, staleTtlMs)) return copy;
  void removePersistedEntryUpTo(key, copy.cachedAt);
  return undefined;
}

function lookUpInMemory(slot: Slot, staleTtlMs: number): Hit | undefined {
  const { entry } = slot;
  if (entry && (isFresh(entry) || isWithinAge(entry, staleTtlMs))) return { entry, source: 'memory' };
  slot.entry = undefined;
  return undefined;
}

async function lookUp<T>(request: Request<T>): Promise<Hit | undefined> {
  const { key, slot, staleTtlMs } = request;
  const inMemory = lookUpInMemory(slot, staleTtlMs);
  if (inMemory || !request.persist) return inMemory;

  const copy = await readUsableCopy(key, staleTtlMs);
  if (!isLive(request)) return undefined;
  if (slot.entry) return lookUpInMemory(slot, staleTtlMs);
  slot.entry = copy;
  return copy && { entry: copy, source: 'persist' };
}

function refreshInBackground<T>(request: Request<T>): void {
  const { slot } = request;
  if (slot.refresh) return;

  const refresh: Promise<CacheEntry | undefined> = Promise.resolve()
    .then(request.fetchValue)
    .then((value) => (slot.refresh === refresh ? store(request, value) : undefined))
    .catch(() => undefined)
    .finally(() => {
      if (slot.refresh === refresh) slot.refresh = undefined;
    });
  slot.refresh = refresh;
}

/** Passes the refreshed value to a caller that got a stale one. */
async function announceRefresh<T>({ key, slot, onBackgroundRefresh }: Request<T>): Promise<void> {
  const entry = slot.refresh ? await slot.refresh : slot.entry;
  if (entry && entry === slots.get(key)?.entry && isFresh(entry))
    onBackgroundRefresh?.(asCallersType(entry.value));
}

function serve<T>({ entry, source }: Hit, stale: boolean): CacheResult<T> {
  return { data: asCallersType(entry.value), cacheHit: true, stale, source };
}

async function fetchOrServeCached<T>(request: Request<T>): Promise<CacheResult<T>> {
  // An older background refresh must not overwrite this result.
  request.slot.refresh = undefined;
  try {
    const data = await request.fetchValue();
    store(request, data);
    return { data, cacheHit: false, stale: false, source: 'network' };
  } catch (error) {
    const hit = await lookUp(request);
    if (hit && isLive(request)) return serve(hit, true);
    throw error;
  }
}

async function resolve<T>(request: Request<T>): Promise<CacheResult<T>> {
  const hit = request.forceRefresh ? undefined : await lookUp(request);
  if (!hit || !isLive(request)) return fetchOrServeCached(request);
  if (isFresh(hit.entry)) return serve(hit, false);

  refreshInBackground(request);
  void announceRefresh(request);
  return serve(hit, true);
}

/** If the fetch fails, returns a stale value. Without a stale value, rejects. */
export async function getOrFetch<T>(
  key: string,
  fetchValue: () => Promise<T>,
  options: CacheOptions<T> = {},
): Promise<CacheResult<T>> {
  const { ttlMs = MINUTE_MS, staleTtlMs = 2 * ttlMs } = options;
  const slot = options.forceRefresh ? openSlot(key, { entry: slots.get(key)?.entry }) : openSlot(key);
  const request = { ...options, key, slot, fetchValue, ttlMs, staleTtlMs };

  if (slot.request) {
    const shared = await slot.request;
    if (shared.stale) void announceRefresh(request);
    return { ...shared, data: asCallersType(shared.data) };
  }

  const running = resolve(request).finally(() => {
    slot.request = undefined;
  });
  slot.request = running;
  return running;
}

export function getCached<T>(key: string): T | undefined {
  const entry = slots.get(key)?.entry;
  return entry && isFresh(entry) ? asCallersType(entry.value) : undefined;
}

export function readStaleMemoryCache<T>(key: string, maxAgeMs: number): T | undefined {
  const entry = slots.get(key)?.entry;
  return entry && isWithinAge(entry, maxAgeMs) ? asCallersType(entry.value) : undefined;
}

export function setCached(key: string, value: unknown, ttlMs: number): void {
  openSlot(key).entry = { value, cachedAt: Date.now(), ttlMs };
}

async function restoreFreshCopy(key: string): Promise<unknown> {
  const slot = openSlot(key);
  const before = slot.entry;
  const copy = await readUsableCopy(key, 0);
  if (!copy || !isLive({ key, slot }) || slot.entry !== before) return undefined;
  if (before && before.cachedAt >= copy.cachedAt) return undefined;
  slot.entry = copy;
  return copy.value;
}

/** Loads a fresh copy from the device into memory, unless memory has a newer value. */
export async function hydrateCachedFromPersist<T>(key: string): Promise<T | undefined> {
  return asCallersType(await hydrations.run(key, () => restoreFreshCopy(key)));
}

/** Memory is cleared immediately. The promise resolves when the device's copies are removed too. */
export async function invalidateCacheAsync(prefix: string): Promise<void> {
  const now = Date.now();
  invalidatedAt.set(prefix, now);

  const knownKeys = [...slots.keys()].filter((key) => key.startsWith(prefix));
  for (const key of knownKeys) {
    slots.delete(key);
    hydrations.forget(key);
  }
  await Promise.all([...knownKeys.map(removePersistedEntry), removePersistedEntriesUpTo(prefix, now)]);
}

export function invalidateCache(prefix: string): void {
  void invalidateCacheAsync(prefix);
}
