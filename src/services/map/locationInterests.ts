import { createQueue } from '@/core/async/queue';
import { currentSessionOwnerId } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { nowIso } from '@/core/time/instants';
import { isRecord } from '@/core/values/read';
import { canonicalCountryKey } from '@/domain/globe/countries/countryNames';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

// The countries and cities that a member is interested in. Stored only on this device, and no notifications are sent
// for them.

export type MapLocationInterestKind = 'notify_country' | 'follow_city';

type Interest = { kind: string; key: string; at: string };

const STORAGE_KEY = 'mapLocationInterest:v1';

let guestInterests: Interest[] = [];
const queueChange = createQueue();

function normalizeKey(kind: MapLocationInterestKind, key: string): string {
  return kind === 'notify_country' ? canonicalCountryKey(key) : key.trim().toLowerCase();
}

function isInterestList(data: unknown): data is Interest[] {
  return Array.isArray(data) && data.every((item) => isRecord(item) && typeof item.key === 'string');
}

function requireOwner(owner: string | null): void {
  if (currentSessionOwnerId() !== owner) throw new Error('map_location_interest_owner_changed');
}

/** Reads the device's list each time, because another browser tab may have changed it. */
async function readInterests(): Promise<Interest[]> {
  if (!currentSessionOwnerId()) return guestInterests;
  return readOwnedAsyncJson({
    key: STORAGE_KEY,
    fallback: [],
    isData: isInterestList,
    feature: 'map',
    source: 'mapLocationInterestStore.readAll',
  });
}

function changeInterest(
  kind: MapLocationInterestKind,
  rawKey: string,
  decide: (isHeld: boolean) => boolean,
): Promise<boolean> {
  const owner = currentSessionOwnerId();
  const key = normalizeKey(kind, rawKey);

  return queueChange(async () => {
    const held = await readInterests();
    requireOwner(owner);

    const others = held.filter((interest) => interest.kind !== kind || interest.key !== key);
    const enabled = decide(others.length < held.length);
    const interests = enabled ? [...others, { kind, key, at: nowIso() }] : others;
    await writeOwnedAsyncJson(STORAGE_KEY, interests, { expectedOwnerId: owner });
    requireOwner(owner);

    if (!owner) guestInterests = interests;
    return enabled;
  });
}

export async function listMapLocationInterests(kind: MapLocationInterestKind): Promise<string[]> {
  return (await readInterests()).filter((interest) => interest.kind === kind).map(({ key }) => key);
}

export async function isMapLocationInterested(kind: MapLocationInterestKind, key: string): Promise<boolean> {
  return (await listMapLocationInterests(kind)).includes(normalizeKey(kind, key));
}

/** Returns whether the interest is now set. */
export function toggleMapLocationInterest(kind: MapLocationInterestKind, key: string): Promise<boolean> {
  return changeInterest(kind, key, (isHeld) => !isHeld);
}

export async function clearMapLocationInterests(): Promise<void> {
  guestInterests = [];
  await keyValueStorage.removeItem(STORAGE_KEY).catch(() => undefined);
}
