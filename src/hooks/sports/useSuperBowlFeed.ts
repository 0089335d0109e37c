import { useMemo } from 'react';

import { unique } from '@/core/values/lists';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchSuperBowlEvents } from '@/services/sports/sportsEvents';

/** The parties of every city, the member's own first. */
export function useSuperBowlFeed() {
  const { cityKey, backendCityKey, cityName } = useDiscoveryCityAnchor();
  const { value, isLoading, hasLoaded, hasFailed, reload } = useScopedValue(
    'super-bowl-events',
    fetchSuperBowlEvents,
    { isPublic: true },
  );
  const events = useMemo(() => {
    const all = value ?? [];
    const nearby = filterNearMetroEvents(all, backendCityKey ?? cityKey, cityName);
    return unique([...nearby, ...all]);
  }, [value, backendCityKey, cityKey, cityName]);
  return { events, isLoading, hasLoadedInitialData: hasLoaded, hasFailed, refresh: reload };
}
