import { useMemo } from 'react';

import { useScopedValue } from '@/hooks/reads/useScopedValue';
import type { FollowingScope, ReadOptions } from '@/services/following/followingReads';

/** `variant` identifies any other input that the read depends on. */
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
      // Leave out the follows here. Otherwise, following another venue would clear the list in which the member found
      // it.
      keepWithin: scope && JSON.stringify([scope.cityKey, scope.startDate, scope.endDate]),
    },
  );
  return { data: value, hasFailed, isSettled: hasLoaded || hasFailed, refresh: reload };
}
