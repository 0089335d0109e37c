import { useRef } from 'react';

import { type BackendError, mapBackendResult } from '@/core/backend/result';
import type { PublicUserProfile } from '@/domain/profile/publicProfile';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchPublicUserProfile } from '@/services/profile/publicProfileRead';
import { onProfileBlockChanged, onProfileFollowChanged } from '@/services/social/profileEvents';

export type ProfileUnavailableReason = 'private' | 'event_only' | 'not_visible' | 'not_found' | 'error';

const LOAD_TIMEOUT_MS = 8000;
const REASONS: Readonly<Record<string, ProfileUnavailableReason>> = {
  profile_private: 'private',
  profile_event_only: 'event_only',
  profile_not_visible: 'not_visible',
  profile_not_found: 'not_found',
  invalid_user_id: 'not_found',
};
/** Reload after following or blocking, because both can change whether the profile is visible. */
const RELOAD_ON = [onProfileBlockChanged, onProfileFollowChanged];

function resolveUnavailableReason({ message, code }: BackendError): ProfileUnavailableReason {
  if (code === 'RLS_DENIED') return REASONS[message] ?? 'not_visible';
  return REASONS[message] ?? (code === 'NOT_FOUND' ? 'not_found' : 'error');
}

export function usePublicProfile(userId: string) {
  const viewerId = useSessionOwnerId();
  const lastRead = useRef<{ viewerId: string | null; profile: PublicUserProfile }>(undefined);
  const read = useScopedRead(
    userId ? `public-profile:${userId}` : null,
    async () => {
      const result = await fetchPublicUserProfile(userId, viewerId);
      return mapBackendResult(result, (answer) => {
        // If a part of this read failed, use that part of the previous read.
        const last = lastRead.current?.viewerId === viewerId ? lastRead.current.profile : undefined;
        const profile = {
          ...answer,
          followersCount: answer.followersCount ?? last?.followersCount,
          followingCount: answer.followingCount ?? last?.followingCount,
          visibility: (result.sourceStatus === 'mixed' && last?.visibility) || answer.visibility,
        };
        lastRead.current = { viewerId, profile };
        return profile;
      });
    },
    useWhileOpen(RELOAD_ON),
  );

  const hasTimedOut = useHasWaitedTooLong(read.isLoading, LOAD_TIMEOUT_MS);
  const failure = read.error ? resolveUnavailableReason(read.error) : null;
  return {
    profile: read.data ?? null,
    isSelf: userId !== '' && userId === viewerId,
    isLoading: read.isLoading && !hasTimedOut,
    unavailableReason: userId ? (failure ?? (hasTimedOut ? 'error' : null)) : 'not_found',
    errorMessage: read.error?.userMessage ?? null,
    reload: read.reload,
  };
}
