import { type BackendResult, createBackendSuccess, serviceBackendError } from '@/core/backend/result';
import { resolveAuthSessionUserId } from '@/core/session/resolveUserId';
import { canViewProfilePassport } from '@/domain/profile/privacyMode';
import type { Profile } from '@/domain/profile/profile';
import { mapPublicProfileToProfile } from '@/domain/profile/publicProfile';

import { fetchProfileFromBackend } from './ownProfileRead';
import { fetchPublicUserProfile, PROFILE_UNAVAILABLE_MESSAGE } from './publicProfileRead';

export async function resolveAuthViewerContext() {
  const { userId, unavailable } = await resolveAuthSessionUserId();
  return { userId, isAuthenticated: userId !== undefined, sessionUnavailable: unavailable };
}

/** The profile as the signed-in member, or a guest, may see it. `base` is what the caller knows of it already. */
export async function fetchProfileForViewer(
  targetUserId: string,
  base?: Profile | null,
): Promise<BackendResult<Profile | null>> {
  const { userId, isAuthenticated } = await resolveAuthViewerContext();
  if (userId === targetUserId) return fetchProfileFromBackend(base);

  // Only a guest can be refused unasked: a member may be a follower.
  if (base && !isAuthenticated && !canViewProfilePassport({}, { userId: targetUserId, ...base.privacy })) {
    return serviceBackendError('profile', 'RLS_DENIED', 'profile_not_visible', 'fetchForViewer', {
      sourceStatus: 'fallback',
      userMessage: PROFILE_UNAVAILABLE_MESSAGE,
      logData: { targetUserId },
    });
  }

  const result = await fetchPublicUserProfile(targetUserId, userId);
  return result.ok
    ? createBackendSuccess(mapPublicProfileToProfile(result.data, base), result.sourceStatus)
    : result;
}
