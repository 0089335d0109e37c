import type { BackendResult } from '@/core/backend/result';
import { isSameValue } from '@/core/values/edits';
import type { Profile } from '@/domain/profile/profile';
import { layProfileEdits } from '@/domain/profile/profileEdits';

import { useProfileStore } from './useProfileStore';

/**
 * Whether a save without an answer went through all the same. It reads the profile again, so that the member sees what is
 * stored, and not what they were shown before.
 */
export async function isStoredUnanswered(
  result: BackendResult<unknown>,
  before: Profile,
  after: Profile,
): Promise<boolean> {
  if (result.ok || result.error.code !== 'NETWORK_ERROR') return false;
  await useProfileStore.getState().reloadProfile();
  const { profile } = useProfileStore.getState();
  return profile?.id === after.id && isSameValue(layProfileEdits(profile, before, after), profile);
}
