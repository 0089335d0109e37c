import { useEffect, useMemo, useState } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { FriendsGoingCounts, VenueEvent } from '@/domain/map/data/socialSignals';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { fetchFriendsGoingCountsByVenue } from '@/services/map/friendsGoing';

const NOBODY: FriendsGoingCounts = new Map();

export function useFriendsGoing(
  scope: string,
  events: readonly DiscoveryEvent[],
  isEnabled: boolean,
): FriendsGoingCounts {
  const { follows, ensureHydrated } = useUserFollows();
  const [held, setHeld] = useState({ scopeKey: '', counts: NOBODY });

  const followedUserIds = useMemo(
    () => follows.flatMap(({ subjectType, subjectKey }) => (subjectType === 'user' ? subjectKey : [])),
    [follows],
  );
  const scopeKey = JSON.stringify([scope, followedUserIds]);
  // Compare by value, because the same events may arrive as new objects.
  const venueEvents = useMemo(
    () => JSON.stringify(events.map(({ id, venue }) => ({ id, venueId: venue.id }))),
    [events],
  );

  useEffect(() => {
    if (isEnabled) void ensureHydrated();
  }, [isEnabled, ensureHydrated]);

  useEffect(() => {
    if (!isEnabled) return undefined;
    let isCancelled = false;
    const request = { followedUserIds, events: JSON.parse(venueEvents) as VenueEvent[] };
    fetchFriendsGoingCountsByVenue(request).then(
      (counts) => isCancelled || setHeld({ scopeKey, counts }),
      // Ignore errors, because the pins are useful without these counts.
      () => undefined,
    );
    return () => {
      isCancelled = true;
    };
  }, [isEnabled, scopeKey, followedUserIds, venueEvents]);

  return held.scopeKey === scopeKey ? held.counts : NOBODY;
}
