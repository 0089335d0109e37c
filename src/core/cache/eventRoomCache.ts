import { createInFlight } from '../async/inFlight';
import { currentSessionOwnerId } from '../session/account';
import { getAuthAccountGeneration } from '../session/sessionStore';
import { MINUTE_MS } from '../time/durations';

/**
 * A cache in memory of the people, plans, media, messages and audio rooms of each event room. A loader takes a token
 * before it starts, and passes the token when it writes. If the data was invalidated or the account changed in the
 * meantime, the write stores nothing.
 */

export const EVENT_ROOM_RESOURCE_STALE_MS = MINUTE_MS;
const RESOURCES = ['people', 'plans', 'media', 'messages', 'audioRooms'] as const;

export type EventRoomResource = (typeof RESOURCES)[number];
export type EventRoomCacheEntry<T> = { data: T; fetchedAt: number };

export type EventRoomCacheWriteToken = {
  expectedOwnerId: string;
  expectedGeneration: number;
  expectedResourceKey?: string;
  expectedResourceRevision?: number;
};

const entries = new Map<string, EventRoomCacheEntry<unknown>>();
const revisions = new Map<string, number>();
const loads = createInFlight<unknown>();
let accountGeneration = -1;
let cacheGeneration = 0;

function empty(): void {
  entries.clear();
  revisions.clear();
  loads.clear();
  cacheGeneration += 1;
}

function checkOwner(): string {
  if (accountGeneration !== getAuthAccountGeneration()) {
    accountGeneration = getAuthAccountGeneration();
    empty();
  }
  return currentSessionOwnerId() ?? 'anon';
}

const revisionOf = (key: string) => revisions.get(key) ?? 0;

export function eventRoomCacheKey(roomId: string, resource: EventRoomResource): string {
  return `room:${checkOwner()}:${roomId.trim()}:${resource}`;
}

/** Without `roomId` and `resource`, the token is for all resources. It stays valid when one of them is invalidated. */
export function beginEventRoomCacheWrite(
  roomId?: string,
  resource?: EventRoomResource,
): EventRoomCacheWriteToken {
  const expectedOwnerId = checkOwner();
  const token = { expectedOwnerId, expectedGeneration: cacheGeneration };
  if (!roomId || !resource) return token;
  const key = eventRoomCacheKey(roomId, resource);
  return { ...token, expectedResourceKey: key, expectedResourceRevision: revisionOf(key) };
}

export function isCurrentEventRoomCacheWrite(token: EventRoomCacheWriteToken): boolean {
  const key = token.expectedResourceKey;
  return (
    token.expectedOwnerId === checkOwner() &&
    token.expectedGeneration === cacheGeneration &&
    (key === undefined || token.expectedResourceRevision === revisionOf(key))
  );
}

/** The caller names the type of the resource's data, because this file doesn't know it. */
export function readEventRoomCache<T>(
  roomId: string,
  resource: EventRoomResource,
): EventRoomCacheEntry<T> | null {
  return (entries.get(eventRoomCacheKey(roomId, resource)) as EventRoomCacheEntry<T> | undefined) ?? null;
}

export function writeEventRoomCache(
  roomId: string,
  resource: EventRoomResource,
  data: unknown,
  tokenOrFetchedAt: EventRoomCacheWriteToken | number = Date.now(),
): boolean {
  const key = eventRoomCacheKey(roomId, resource);
  if (typeof tokenOrFetchedAt === 'number') {
    entries.set(key, { data, fetchedAt: tokenOrFetchedAt });
    return true;
  }
  const isForThisResource = (tokenOrFetchedAt.expectedResourceKey ?? key) === key;
  if (!isForThisResource || !isCurrentEventRoomCacheWrite(tokenOrFetchedAt)) return false;
  entries.set(key, { data, fetchedAt: Date.now() });
  return true;
}

export function isEventRoomCacheFresh(
  roomId: string,
  resource: EventRoomResource,
  maxAgeMs = EVENT_ROOM_RESOURCE_STALE_MS,
): boolean {
  const entry = readEventRoomCache(roomId, resource);
  return entry !== null && Date.now() - entry.fetchedAt < maxAgeMs;
}

export function shareEventRoomInflight<T>(
  roomId: string,
  resource: EventRoomResource,
  load: () => Promise<T>,
): Promise<T> {
  return loads.run(eventRoomCacheKey(roomId, resource), load) as Promise<T>;
}

export function invalidateEventRoomResource(roomId: string, resource: EventRoomResource): void {
  if (!roomId.trim()) return;
  const key = eventRoomCacheKey(roomId, resource);
  entries.delete(key);
  loads.forget(key);
  revisions.set(key, revisionOf(key) + 1);
}

export function clearEventRoomCache(roomId?: string): void {
  if (!roomId?.trim()) return empty();
  for (const resource of RESOURCES) invalidateEventRoomResource(roomId, resource);
}
