import { useEffect } from 'react';

import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { fetchSharedPlanNames } from '@/services/search/sharedPlans';
import { useFollowStore } from '@/stores/social/useFollowStore';

import { useSearchDecisionScope } from './useSearchDecisionScope';

export type CompareSharedPlansState =
  | { status: 'hidden' | 'loading' | 'unavailable' }
  | { status: 'ready'; namesByEventId: ReadonlyMap<string, string[]> };

function followedUserKeysForOwner(ownerId: string | null): string {
  const { follows, ownerUserId } = useFollowStore.getState();
  if (!ownerId || ownerUserId !== ownerId) return '';
  return follows
    .flatMap(({ subjectType, subjectKey }) => (subjectType === 'user' && subjectKey) || [])
    .sort()
    .join(',');
}

export function useCompareSharedPlans(comparedIds: readonly string[]): CompareSharedPlansState {
  const eventKey = unique(comparedIds.filter(isUuid)).join(',');
  const { scope } = useSearchDecisionScope(eventKey || null);
  const { ownerId } = scope;
  const blocks = useBlockedUserIds();
  const { ensureHydrated } = useUserFollows();
  useEffect(() => void ensureHydrated(), [ensureHydrated]);
  const followedKey = useFollowStore(() => followedUserKeysForOwner(ownerId));
  const isOwnList = useFollowStore((state) => state.ownerUserId === ownerId);
  const followError = useFollowStore((state) => state.error);
  const isHydrated = useFollowStore((state) => state.hydrated);

  const isEnabled = ownerId && eventKey && isOwnList && isHydrated && !followError && blocks.isVerified;
  const blockedIds = [...blocks.blockedUserIds].sort();
  const { data, error } = useScopedRead<ReadonlyMap<string, string[]>, string>(
    isEnabled ? [eventKey, followedKey, blockedIds].join('|') : null,
    async () => {
      const viewer = {
        userId: ownerId ?? '',
        followedIds: followedKey.split(',').filter(Boolean),
        blockedIds,
      };
      const names = await fetchSharedPlanNames(eventKey.split(','), viewer).catch(() => null);
      return names ? { ok: true, data: names } : { ok: false, error: 'unavailable' };
    },
  );

  if (!scope.authenticated || !eventKey) return { status: 'hidden' };
  if ((isOwnList && followError) || blocks.error !== null || error) return { status: 'unavailable' };
  return data ? { status: 'ready', namesByEventId: data } : { status: 'loading' };
}
