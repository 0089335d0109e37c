import { filterDiscoverableEvents } from '@/domain/discovery/feed/discoverableEvents';
import { EVENTS_PAGE_SIZE, settleLoadError } from '@/domain/discovery/feed/loadRules';
import type { EventsPipelineDiagnostics } from '@/domain/discovery/feed/pipelineDiagnostics';
import { shouldAttemptCuratedRecoveryAfterTravelWindow } from '@/domain/discovery/feed/recoveryRules';
import { type DiscoveryFetchResult, withoutEvents } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { getDiscoveryFoundation, refreshDiscoveryFoundation } from './discoveryFoundation';
import { fetchCuratedCityEvents, fetchPublicWatchEventsForDiscovery } from './events/cityFeed';
import { type DiscoveryFoundationScope, resolveFoundationDateWindow } from './foundationScope';

export type EventsLoadRequest = DiscoveryFoundationScope & {
  offset?: number;
  forceFoundationRefresh?: boolean;
  onBackgroundRefresh?: () => void;
};

export type EventsLoadResult = {
  events: DiscoveryEvent[];
  loadError: string | null;
  /** The read failed, so the events are from the device's cache. */
  usedFetchFallback: boolean;
  /** Hosts may have changed the events since the cache was filled. */
  isFromCache: boolean;
  /** The number of rows before filtering. If it is a whole page, there may be another page. */
  backendRowsRead?: number;
  diagnostics: EventsPipelineDiagnostics;
};

type FeedFetch = DiscoveryFetchResult & { usedFetchFallback: boolean; cacheHit?: boolean };

async function fetchDiscoveryWithFallback(request: EventsLoadRequest): Promise<FeedFetch> {
  const { backendCityKey: cityKey, cityName: city, offset, startDate, endDate } = request;
  if (offset && cityKey && request.queryMode !== 'geo') {
    const page = { cityKey, city, offset, startDate, endDate, limit: EVENTS_PAGE_SIZE };
    return {
      ...(await fetchPublicWatchEventsForDiscovery({ ...page, surface: 'events' })),
      usedFetchFallback: false,
    };
  }

  const read = request.forceFoundationRefresh ? refreshDiscoveryFoundation : getDiscoveryFoundation;
  const foundation = await read({ ...request, consumer: 'home' });
  return { ...foundation, usedFetchFallback: foundation.usedRecovery };
}

function describeThrown(error: unknown): FeedFetch {
  const reason = error instanceof Error ? error.message : undefined;
  return { ...withoutEvents('unavailable', reason), usedFetchFallback: false };
}

export async function loadDiscoveryEvents(request: EventsLoadRequest): Promise<EventsLoadResult> {
  const { backendCityKey: cityKey, cityName: city, offset = 0 } = request;
  const trip = { dateWindow: resolveFoundationDateWindow(request), timeZone: request.location.timezone };

  const fetched = await fetchDiscoveryWithFallback(request).catch(describeThrown);
  const { sourceStatus, debugReason, geoPlaceSource, sync, usedFetchFallback } = fetched;
  let events = filterDiscoverableEvents(fetched.events, trip);

  const firstPage = { sourceStatus, debugReason, cityKey, offset, windowedEventCount: events.length };
  // Without trip dates, the city query has already tried the curated lists.
  if (trip.dateWindow && shouldAttemptCuratedRecoveryAfterTravelWindow(firstPage)) {
    const curated = await fetchCuratedCityEvents({ cityKey, city }).catch(() => null);
    events = filterDiscoverableEvents(curated?.events ?? [], trip);
  }

  // Events from curated lists come with an error status. If none of them is on the trip's dates, the feed is just
  // empty, not failed.
  const isEmptyAfterAll = debugReason === 'curated_event_recovery' && events.length === 0;
  const loadError = settleLoadError(fetched, {
    keptCount: events.length,
    isLaterPage: offset > 0,
    isTrip: trip.dateWindow !== null,
  });
  return {
    events,
    loadError,
    usedFetchFallback,
    isFromCache: fetched.cacheHit === true,
    backendRowsRead: sync?.rawDbRows,
    diagnostics: {
      cityKey: cityKey ?? request.location.cityKey,
      queryMode: request.queryMode,
      sourceStatus: isEmptyAfterAll ? 'empty' : sourceStatus,
      debugReason,
      geoPlaceSource,
      queryLimit: sync?.queryLimit,
      backendRows: sync?.rawDbRows,
      afterPublicFilter: sync?.afterPublicFilter,
      afterSurfaceFilter: sync?.afterSurfaceFilter,
      mappedWithCoordinates: sync?.mappedWithCoordinates,
      afterTravelWindow: events.length,
      error: loadError,
    },
  };
}
