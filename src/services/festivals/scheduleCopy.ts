import { readStoredJson } from '@/core/storage/storedJson';
import { trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

// Stores the last loaded programme of each festival, for each viewer. The copies never expire, because festivals often
// have no signal.

const KEY_PREFIX = 'festival_schedule_v2:';

export function festivalScheduleCacheKey(parentEventId: string, userId: string | null | undefined): string {
  const viewerId = trimToNull(userId);
  return `${KEY_PREFIX}${encodeURIComponent(parentEventId)}:${viewerId ? `user:${encodeURIComponent(viewerId)}` : 'guest'}`;
}

export async function readScheduleCopy(key: string): Promise<FestivalSession[] | null> {
  const { sessions } = readRecord(
    await readStoredJson(key, { feature: 'festivals', source: 'scheduleCopy' }),
  );
  return Array.isArray(sessions) ? sessions : null;
}

export function writeScheduleCopy(key: string, sessions: readonly FestivalSession[]): Promise<void> {
  return keyValueStorage
    .setItem(key, JSON.stringify({ sessions, savedAt: Date.now() }))
    .catch(() => undefined);
}

/** Deletes the members' copies, because they show which sessions each member saved. Guests' copies stay. */
export async function clearMemberScheduleCopies(): Promise<void> {
  const keys = await keyValueStorage.getAllKeys();
  await keyValueStorage.multiRemove(
    keys.filter((key) => key.startsWith(KEY_PREFIX) && key.includes(':user:')),
  );
}
