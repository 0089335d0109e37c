import { useMemo } from 'react';

import { unique } from '@/core/values/lists';
import { filterNearMetroEvents } from '@/domain/events/categories/placePredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchSuperBowlEvents } from '@/services/sports/sportsEvents';

const NO_EVENTS: DiscoveryEvent[] = [];

export function useSuperBowlFeed() {
  const { cityKey, backendCityKey, cityName } = useDiscoveryCityAnchor();
  const { value, isLoading, hasLoaded, hasFailed, reload } = useScopedValue(
    'super-bowl-events',
    fetchSuperBowlEvents,
    { isPublic: true },
  );
  const all = useListedEvents(value ?? NO_EVENTS);
  const events = useMemo(() => {
    const nearby = filterNearMetroEvents(all, backendCityKey ?? cityKey, cityName);
    return unique([...nearby, ...all]);
  }, [all, backendCityKey, cityKey, cityName]);
  return { events, isLoading, hasLoadedInitialData: hasLoaded, hasFailed, refresh: reload };
}
