import { useMemo } from 'react';

import { useScopedValue } from '@/hooks/reads/useScopedValue';
import type { FollowingScope, ReadOptions } from '@/services/following/followingReads';

/** One of the feed's reads. `variant` tells whatever else it depends on. */
export function useFollowingRead<Data>(
  scope: FollowingScope | null,
  isInView: boolean,
  read: (scope: FollowingScope, options: ReadOptions<Data>) => Promise<Data>,
  variant = '',
) {
  const key = useMemo(() => scope && JSON.stringify(scope), [scope]);
  const { value, hasLoaded, hasFailed, reload } = useScopedValue(
    key && `${key}:${variant}`,
    async ({ isReload: forceRefresh, onBackgroundRefresh }) =>
      scope && read(scope, { forceRefresh, onBackgroundRefresh }),
    {
      isInView,
      // Without the follows: following one more venue must not blank the list that it was found in.
      keepWithin: scope && JSON.stringify([scope.cityKey, scope.startDate, scope.endDate]),
    },
  );
  return { data: value, hasFailed, isSettled: hasLoaded || hasFailed, refresh: reload };
}
