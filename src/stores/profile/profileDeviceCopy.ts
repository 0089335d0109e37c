import { currentSessionOwnerId, isCurrentSessionOwner } from '@/core/session/account';
import { writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { readStoredJson } from '@/core/storage/storedJson';
import { isRecord, readRecord } from '@/core/values/read';
import type { Profile } from '@/domain/profile/profile';
import { ensureProfileUserShape, type ProfileInput } from '@/domain/profile/profileShape';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const PROFILE_LOCAL_STORAGE_KEY = '@lumaroo/profile_local_v1';

function isProfileOf(ownerId: string, value: unknown): value is ProfileInput {
  return isRecord(value) && value.id === ownerId && isRecord(value.fanPassport);
}

/** Also reads the copies of earlier releases, which contain the profile itself and no `OwnedRecord`. */
export async function readPersistedProfileFromStorage(): Promise<Profile | null> {
  const ownerId = currentSessionOwnerId();
  if (!ownerId) return null;

  const stored = readRecord(
    await readStoredJson(PROFILE_LOCAL_STORAGE_KEY, {
      feature: 'profile',
      source: 'profileLocalStorage.readPersistedProfileFromStorage',
    }),
  );
  const copy = stored.ownerId === ownerId ? stored.data : stored;
  return isCurrentSessionOwner(ownerId) && isProfileOf(ownerId, copy) ? ensureProfileUserShape(copy) : null;
}

export function writeProfileDeviceCopy(profile: Profile): Promise<boolean> {
  return writeOwnedAsyncJson(PROFILE_LOCAL_STORAGE_KEY, profile, { expectedOwnerId: profile.id }).then(
    () => true,
    () => false,
  );
}

/** If removing the copy fails, the next account still can't read it, because its owner doesn't match. */
export async function removeProfileDeviceCopy(): Promise<void> {
  await keyValueStorage.removeItem(PROFILE_LOCAL_STORAGE_KEY).catch(() => undefined);
}
