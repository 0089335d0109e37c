import { useEffect, useMemo } from 'react';

import type { BackendResult } from '@/core/backend/result';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { onProfileBlockChanged, onProfileFollowChanged } from '@/services/social/profileEvents';

import { useUserFollows } from './useUserFollows';

export type DirectoryStatus = 'loading' | 'failed' | 'private' | 'ready';

/** Loads a member's followers or follows, without blocked people. So `rows` is empty until the blocks are known. */
export function useDirectoryList<Row>(
  targetUserId: string | undefined,
  fetchRows: (targetUserId?: string) => Promise<BackendResult<Row[]>>,
  userIdOf: (row: Row) => string,
) {
  const viewerId = useConfirmedMemberId();
  const blocks = useBlockedUserIds();
  const { ensureHydrated, follows, ...ownFollows } = useUserFollows();
  const { data, error, isLoading, reload, ...read } = useScopedRead(`${viewerId}:${targetUserId}`, () =>
    fetchRows(targetUserId),
  );

  useEffect(() => void ensureHydrated(), [ensureHydrated]);
  // The member may return from the suggestions with new follows.
  useReloadOnReturn(reload);
  useEffect(() => onProfileBlockChanged(reload), [reload]);
  useEffect(
    () => onProfileFollowChanged(({ subjectKey }) => subjectKey === targetUserId && reload()),
    [reload, targetUserId],
  );

  const { isVerified, blockedUserIds } = blocks;
  const rows = useMemo(
    () => (isVerified && data ? data.filter((row) => !blockedUserIds.has(userIdOf(row))) : []),
    [blockedUserIds, data, isVerified, userIdOf],
  );

  // Wait for the viewer's follows. Otherwise, it would look as if they followed nobody.
  const awaitsFollows = viewerId !== null && !ownFollows.isKnown && ownFollows.isLoading;

  function resolveStatus(): DirectoryStatus {
    if (blocks.isLoading || awaitsFollows || (isLoading && !data)) return 'loading';
    if (error?.code === 'RLS_DENIED' && !data) return 'private';
    return isVerified && data ? 'ready' : 'failed';
  }

  const status = resolveStatus();
  return {
    viewerId,
    viewerFollows: follows,
    rows,
    status,
    count: isVerified && !isLoading && !error ? rows.length : undefined,
    isOutdated: status === 'ready' && read.status === 'outdated',
    retry: () => Promise.all([reload(), isVerified || blocks.refresh()]),
  };
}
