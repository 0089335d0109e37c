/*
 * Combines what followed people have done with the live sessions in the member's city into one
 * list of notification items. The activity is keyed by the followed people and waits until the
 * city is known, while the sessions load only in view and where going live is available. Either
 * source can make `queryFailed` true, but `refresh` reloads only the activity.
 */
import { useMemo } from 'react';

import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { buildFollowingActivityNotificationItems } from '@/domain/notifications/followingActivity';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useActiveLiveSessions } from '@/hooks/live/useActiveLiveSessions';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { fetchFollowingPulseActivity } from '@/services/following/followingActivity';

const LIMIT = 30;

export function useFollowingActivityFeed(isInView: boolean) {
  const { follows } = useUserFollows();
  const { backendCityKey, cityKey, hydrated: hasCity } = useDiscoveryCityAnchor();
  const people = useMemo(() => follows.filter(({ subjectType }) => subjectType === 'user'), [follows]);
  // Sorted, so that following b before a gives the same key as a before b: 'a|b'. `map` makes a
  // new array, so the sort leaves `people` as it is.
  const key = people
    .map(({ subjectKey }) => subjectKey)
    .sort()
    .join('|');
  const isWanted = key !== '' && hasCity;

  const activity = useScopedValue(
    isWanted ? key : null,
    () => fetchFollowingPulseActivity({ follows: people, limit: LIMIT, strictFollowOnly: true }),
    { isInView },
  );
  const live = useActiveLiveSessions({
    enabled: hasCity && isInView && isGoLiveAvailable(),
    cityKey: backendCityKey ?? cityKey ?? undefined,
    limit: LIMIT,
  });

  const items = useMemo(
    () => buildFollowingActivityNotificationItems(activity.value?.items ?? [], live.sessions, people),
    [activity.value, live.sessions, people],
  );
  return {
    items,
    /** Live sessions in the city, including those of people whom the member doesn't follow. */
    liveSessions: live.sessions,
    queryFailed: activity.hasFailed || activity.value?.queryFailed === true || live.failed,
    refresh: activity.reload,
  };
}
