import { useMemo, useState } from 'react';

import { resolveAsyncListPhase } from '@/core/async/listPhase';
import { delay } from '@/core/async/timeout';
import { createBackendSuccess } from '@/core/backend/result';
import {
  normalizePeopleSearchQuery,
  PEOPLE_SEARCH_MIN_CHARS,
  rankPeopleSearchResults,
} from '@/domain/search/peopleSearch';
import type { DiscoverableProfile } from '@/domain/social/people';
import { viewerCanSeeInternalSuggestedAccounts } from '@/domain/social/suggestions/internalAccounts';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { peekPeopleSearch, runPeopleSearch } from '@/services/search/peopleSearchCache';

const PEOPLE_SEARCH_DEBOUNCE_MS = 250;
const NOBODY: DiscoverableProfile[] = [];

export function useDiscoverableUserSearch(typed: string, limit = 12) {
  const userId = useConfirmedMemberId();
  const blocks = useBlockedUserIds();
  const includeInternalAccounts = viewerCanSeeInternalSuggestedAccounts(useAccountPersona().persona);
  const query = normalizePeopleSearchQuery(typed);
  const search = userId && query.length >= PEOPLE_SEARCH_MIN_CHARS ? { userId, query } : null;
  const enabled = search !== null;

  const read = useScopedRead(search && `${userId}|${query.toLowerCase()}`, async ({ isReload, isWanted }) => {
    if (search && !isReload && !peekPeopleSearch(search)) await delay(PEOPLE_SEARCH_DEBOUNCE_MS);
    return search && isWanted() ? runPeopleSearch(search, isReload) : createBackendSuccess(NOBODY);
  });

  const [previous, setPrevious] = useState({ userId, found: NOBODY });
  const isWaiting = read.isLoading && previous.userId === userId;
  const found = read.data ?? (isWaiting ? previous.found : NOBODY);
  if (found !== previous.found || userId !== previous.userId) setPrevious({ userId, found });

  const { isVerified, blockedUserIds } = blocks;
  const profiles = useMemo(() => {
    const allowed = isVerified ? found.filter((profile) => !blockedUserIds.has(profile.userId)) : NOBODY;
    return rankPeopleSearchResults(allowed, query, { includeInternalAccounts, limit });
  }, [blockedUserIds, found, includeInternalAccounts, isVerified, limit, query]);

  const error = read.error?.message ?? (enabled ? blocks.error : null);
  const failureKind: 'offline' | 'error' = read.error?.code === 'NETWORK_ERROR' ? 'offline' : 'error';
  const isLoading = read.isLoading || (enabled && blocks.isLoading);

  return {
    profiles,
    enabled,
    isLoading,
    isShowingPrevious: read.isLoading && profiles.length > 0,
    error,
    errorKind: error === null ? null : failureKind,
    listPhase: resolveAsyncListPhase({
      isLoading,
      hasError: error !== null,
      hasLoaded: enabled && !isLoading,
      itemCount: profiles.length,
    }),
    refresh() {
      void read.reload();
      if (!isVerified) void blocks.refresh();
    },
  };
}
