import { useMemo } from 'react';

import { LOADING_WATCHDOG_MS } from '@/core/async/loadingWatchdog';
import { withTimeout } from '@/core/async/timeout';
import { currentDate } from '@/core/time/clock';
import { DISCOVERY_EVENTS_LIMIT_EVENTS_TAB } from '@/domain/discovery/discoveryLimits';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterYearRoundMatchdayEvents } from '@/domain/sports/matchdayWindows';
import { isDateRangeOrdered } from '@/domain/travel/travelDates';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchPublicMetroSportsEventsForDiscovery } from '@/services/discovery/events/metroSports';

const MAX_METRO_EVENTS = 500;
const NO_EVENTS: DiscoveryEvent[] = [];

export function useMatchdayFeed({ randomMatchday = false, isInView = true } = {}) {
  const anchor = useDiscoveryCityAnchor();
  const { dateWindow, location, cityName } = anchor;
  const cityKey = anchor.backendCityKey ?? anchor.cityKey;
  const isTrip =
    anchor.travelModeDiscoveryActive && isDateRangeOrdered(dateWindow?.startDate, dateWindow?.endDate);
  const trip = isTrip ? dateWindow : null;
  const tripTimeZone = isTrip ? (location.timezone ?? null) : null;

  const scope = [
    cityKey || null,
    cityName || null,
    trip?.startDate ?? null,
    trip?.endDate ?? null,
    tripTimeZone,
  ];
  const read = useScopedRead<DiscoveryEvent[], string>(
    anchor.hydrated ? `matchday-feed:${JSON.stringify(scope)}` : null,
    async () => {
      const failure = { ok: false, error: 'Failed to load Matchday scenes.' } as const;
      const query = { cityKey, city: cityName, startDate: trip?.startDate, endDate: trip?.endDate };
      const answer = cityKey
        ? fetchPublicMetroSportsEventsForDiscovery({ ...query, limit: MAX_METRO_EVENTS })
        : fetchPublicWatchEventsForDiscovery({
            ...query,
            cityKey: null,
            surface: 'events',
            limit: DISCOVERY_EVENTS_LIMIT_EVENTS_TAB,
          });
      const result = await withTimeout(answer, LOADING_WATCHDOG_MS, 'matchday_discovery_timeout').catch(
        () => null,
      );
      if (!result) return failure;
      if (isDiscoveryFetchError(result.sourceStatus, result.debugReason))
        return { ok: false, error: 'Discovery is unavailable right now.' };
      const window = { randomMatchday: true, dateWindow: trip, timeZone: tripTimeZone };
      return { ok: true, data: filterYearRoundMatchdayEvents(result.events, currentDate(), window) };
    },
    { isPublic: true, isInView },
  );

  const events = useListedEvents(read.data ?? NO_EVENTS, isInView);
  return useMemo(
    () => ({
      events,
      randomMatchday,
      cityKey,
      cityName,
      cityLabel: anchor.cityLabel,
      tripStart: trip?.startDate ?? null,
      tripEnd: trip?.endDate ?? null,
      tripTimeZone,
      isLoading: read.isLoading || read.status === 'off',
      loadError: read.error ?? null,
      hasLoadedInitialData: read.data !== undefined || read.error !== undefined,
      refresh: read.reload,
    }),
    [events, read, randomMatchday, cityKey, cityName, anchor.cityLabel, trip, tripTimeZone],
  );
}
