import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logActivityAsync } from '@/core/usage/activityLog';
import {
  mapPrivacyInputToFanPassportPatch,
  mapPrivacyInputToProfilesPatch,
  type PrivacyInput,
} from '@/domain/profile/storage/privacySettings';

import { beginProfileWrite, invalidateUserBootstrapCache, mapSupabaseWriteError } from './profileWrites';

export async function updatePrivacy(
  input: PrivacyInput,
  expectedUserId?: string,
): Promise<BackendResult<{ updated: true }>> {
  const write = await beginProfileWrite('updatePrivacy', expectedUserId);
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  if (Object.values(input).every((value) => value === undefined)) {
    return fail.invalid('privacy_patch_empty', { sourceStatus: 'fallback', recoverable: false });
  }

  const { error } = await withTransientRetry(() =>
    client.rpc('update_my_privacy_patches', {
      p_profiles: mapPrivacyInputToProfilesPatch(input),
      p_passport: mapPrivacyInputToFanPassportPatch(input),
    }),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return mapSupabaseWriteError(fail, error, 'profiles', 'privacy_update_failed');

  invalidateUserBootstrapCache();
  logActivityAsync({
    userId,
    activityType: 'update_privacy',
    entityType: 'profile',
    entityId: userId,
    metadata: { profileVisibility: input.profileVisibility },
  });
  return createBackendSuccess({ updated: true });
}

export async function setContactDiscoverability(enabled: boolean): Promise<BackendResult<{ updated: true }>> {
  const write = await beginProfileWrite('setContactDiscoverability');
  if (!write.ok) return write;

  const { client, account, fail } = write.data;
  const { data: stored, error } = await withTransientRetry(() =>
    client.rpc('set_my_contact_discoverability', { p_enabled: enabled }),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return mapSupabaseWriteError(fail, error, 'profiles', 'contact_discoverability_update_failed');
  if (stored !== enabled)
    return fail.invalid('contact_discoverability_not_applied', { sourceStatus: 'fallback' });

  invalidateUserBootstrapCache();
  return createBackendSuccess({ updated: true });
}
