import { readStoredJson } from '@/core/storage/storedJson';
import {
  buildSeenDiscoveryScopeKey,
  entriesFromSeenIdMap,
  isSeenDiscoveryPayloadValid,
  pruneSeenDiscoveryEntries,
  type SeenDiscoveryRecord,
  type SeenDiscoveryScope,
  type SeenIdMap,
  seenIdMapFromEntries,
} from '@/domain/discovery/feed/seenEvents';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

// Seen events only affect the ranking, so errors are ignored here.

const KEY_PREFIX = 'lumaroo:seen_discovery_events:v1:';

const storageKeyOf = (scope: SeenDiscoveryScope) => KEY_PREFIX + buildSeenDiscoveryScopeKey(scope);
const ignoreFailure = () => undefined;

export function clearSeenDiscoveryEvents(scope: SeenDiscoveryScope): Promise<void> {
  return keyValueStorage.removeItem(storageKeyOf(scope)).catch(ignoreFailure);
}

export function writeSeenDiscoveryEvents(scope: SeenDiscoveryScope, seen: SeenIdMap): Promise<void> {
  const entries = entriesFromSeenIdMap(seen);
  if (entries.length === 0) return clearSeenDiscoveryEvents(scope);

  const record: SeenDiscoveryRecord = {
    version: 1,
    scopeKey: buildSeenDiscoveryScopeKey(scope),
    interestSignature: scope.interestSignature,
    entries,
    updatedAt: Date.now(),
  };
  return keyValueStorage.setItem(storageKeyOf(scope), JSON.stringify(record)).catch(ignoreFailure);
}

export async function readSeenDiscoveryEvents(
  scope: SeenDiscoveryScope,
  { tidy = true } = {},
): Promise<SeenIdMap> {
  const context = { feature: 'discovery', source: 'seenDiscoveryEvents' };
  const stored = await readStoredJson(storageKeyOf(scope), context).catch(ignoreFailure);
  const entries = isSeenDiscoveryPayloadValid(stored, scope) ? stored.entries : [];
  const seen = seenIdMapFromEntries(pruneSeenDiscoveryEntries(entries));
  if (tidy && (seen.size === 0 || seen.size < entries.length)) await writeSeenDiscoveryEvents(scope, seen);
  return seen;
}

export function buildSeenDiscoveryStoragePrefixForUser(userId: string | null | undefined): string {
  return userId?.trim() ? `${KEY_PREFIX}${userId.trim()}|` : '';
}

export async function clearSeenDiscoveryEventsForUser(userId: string | null | undefined): Promise<void> {
  const prefix = buildSeenDiscoveryStoragePrefixForUser(userId);
  if (!prefix) return;
  const keys = (await keyValueStorage.getAllKeys().catch(() => [])).filter((key) => key.startsWith(prefix));
  if (keys.length > 0) await keyValueStorage.multiRemove(keys).catch(ignoreFailure);
}
