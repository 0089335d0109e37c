import { firstNonBlank } from '@/core/text/trim';
import { deviceTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { isFiniteNumber, readRecord } from '@/core/values/read';

export type SeenDiscoveryScope = {
  userId?: string | null;
  cityKey?: string | null;
  interestSignature?: string;
};
export type SeenDiscoveryEntry = { eventId: string; seenAt: number };
/** Maps an event's id to the time when it was last seen. */
export type SeenIdMap = Map<string, number>;

export type SeenDiscoveryRecord = {
  version: 1;
  scopeKey: string;
  interestSignature?: string;
  entries: SeenDiscoveryEntry[];
  updatedAt: number;
};

const SEEN_DISCOVERY_TTL_MS = DAY_MS;
const SEEN_DISCOVERY_MAX_ENTRIES = 200;

export function buildSeenDiscoveryScopeKey({ userId, cityKey }: SeenDiscoveryScope): string {
  return `${firstNonBlank(userId) ?? 'anon'}|${firstNonBlank(cityKey) ?? 'none'}`;
}

export function pruneSeenDiscoveryEntries(
  entries: readonly unknown[],
  now = deviceTime(),
): SeenDiscoveryEntry[] {
  return entries
    .map(readRecord)
    .flatMap(({ eventId: id, seenAt }) => {
      const eventId = firstNonBlank(id);
      return eventId && isFiniteNumber(seenAt) && now - seenAt <= SEEN_DISCOVERY_TTL_MS
        ? [{ eventId, seenAt }]
        : [];
    })
    .sort((a, b) => b.seenAt - a.seenAt)
    .slice(0, SEEN_DISCOVERY_MAX_ENTRIES);
}

export function mergeSeenDiscoveryEntry(
  entries: readonly SeenDiscoveryEntry[],
  eventId: string,
  seenAt = deviceTime(),
): SeenDiscoveryEntry[] {
  const others = entries.filter((entry) => entry.eventId !== eventId.trim());
  return pruneSeenDiscoveryEntries([{ eventId, seenAt }, ...others], seenAt);
}

export function seenDiscoveryEntriesToIds(entries: readonly SeenDiscoveryEntry[]): Set<string> {
  return new Set(entries.map(({ eventId }) => eventId));
}

export function entriesFromSeenIdMap(seen: SeenIdMap): SeenDiscoveryEntry[] {
  return pruneSeenDiscoveryEntries([...seen].map(([eventId, seenAt]) => ({ eventId, seenAt })));
}

export function seenIdMapFromEntries(entries: readonly SeenDiscoveryEntry[]): SeenIdMap {
  return new Map(entries.map(({ eventId, seenAt }) => [eventId, seenAt]));
}

/** Entries stored under other interests are invalid, because the feed was a different one. */
export function isSeenDiscoveryPayloadValid(
  value: unknown,
  scope: SeenDiscoveryScope,
): value is { entries: unknown[] } {
  const record = readRecord(value);
  return (
    record.version === 1 &&
    record.scopeKey === buildSeenDiscoveryScopeKey(scope) &&
    record.interestSignature === scope.interestSignature &&
    Array.isArray(record.entries)
  );
}
