import { createQueue } from '@/core/async/queue';
import { readStoredJson } from '@/core/storage/storedJson';
import type { MaybeText } from '@/core/text/maybeText';
import { type DiscoveryPreferences, parseDiscoveryPreferences } from '@/domain/home/filters/discoveryPresets';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

// Each member has their own key, so that nobody else on the device sees their presets.
const storageKey = (ownerId: MaybeText) => `oravine.discovery_preferences_v1:${ownerId ?? 'guest'}`;
const enqueue = createQueue();

export async function readDiscoveryPreferences(ownerId: MaybeText): Promise<DiscoveryPreferences> {
  const context = { feature: 'home', source: 'readDiscoveryPreferences' };
  return parseDiscoveryPreferences(await readStoredJson(storageKey(ownerId), context));
}

export function updateDiscoveryPreferences(
  ownerId: MaybeText,
  change: (current: DiscoveryPreferences) => Partial<DiscoveryPreferences>,
): Promise<DiscoveryPreferences> {
  return enqueue(async () => {
    const current = await readDiscoveryPreferences(ownerId);
    const next = { ...current, ...change(current) };
    await keyValueStorage.setItem(storageKey(ownerId), JSON.stringify(next));
    return next;
  });
}
