import type { BackendResult } from '@/core/backend/result';
import { isSameValue } from '@/core/values/edits';
import type { Profile } from '@/domain/profile/profile';
import { mergeProfileEdits } from '@/domain/profile/profileEdits';

import { useProfileStore } from './useProfileStore';

export async function isSavedDespiteLostResponse(
  result: BackendResult<unknown>,
  before: Profile,
  after: Profile,
): Promise<boolean> {
  if (result.ok || result.error.code !== 'NETWORK_ERROR') return false;
  await useProfileStore.getState().reloadProfile();
  const { profile } = useProfileStore.getState();
  return profile?.id === after.id && isSameValue(mergeProfileEdits(profile, before, after), profile);
}
