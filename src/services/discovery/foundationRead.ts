import { firstNonBlank } from '@/core/text/trim';
import { dedupeEventsById } from '@/domain/discovery/dedupeEvents';
import { DISCOVERY_EVENTS_LIMIT_EVENTS_TAB } from '@/domain/discovery/discoveryLimits';
import { filterDiscoverableEvents, filterEventsInsideBox } from '@/domain/discovery/feed/discoverableEvents';
import { type DiscoveryFetchResult, isDiscoveryFetchError } from '@/domain/discovery/fetchResult';

import { fetchPublicWatchEventsForDiscovery } from './events/cityFeed';
import { fetchNearbyWatchEventsForDiscovery } from './events/nearbyEvents';
import {
  type DiscoveryFoundationScope,
  resolveFoundationCityKey,
  resolveFoundationDateWindow,
} from './foundationScope';
import { recoverEventsAfterLoadFailure } from './loadRecovery';

export const DISCOVERY_FOUNDATION_LIMIT = DISCOVERY_EVENTS_LIMIT_EVENTS_TAB;

export type FoundationValue = DiscoveryFetchResult & {
  backendCityKey: string;
  locationRevision: number;
  /** Not null after a failed read, even if the events come from the cache. */
  loadError: string | null;
  usedRecovery: boolean;
};

function readGeoQuery({ queryMode, lat, lng, bbox }: DiscoveryFoundationScope) {
  return queryMode === 'geo' && typeof lat === 'number' && typeof lng === 'number' && bbox
    ? { lat, lng, bbox }
    : null;
}

function hasFailed({ events, sourceStatus, debugReason }: DiscoveryFetchResult): boolean {
  // Events from curated lists come with the same status as an error. So a result that has events never counts as
  // failed.
  return events.length === 0 && isDiscoveryFetchError(sourceStatus, debugReason);
}

async function queryScope(scope: DiscoveryFoundationScope): Promise<DiscoveryFetchResult> {
  const page = { limit: DISCOVERY_FOUNDATION_LIMIT, startDate: scope.startDate, endDate: scope.endDate };
  const queryCity = () =>
    fetchPublicWatchEventsForDiscovery({
      ...page,
      surface: 'events',
      cityKey: resolveFoundationCityKey(scope) || undefined,
      city: firstNonBlank(scope.cityName, scope.location.displayName),
      timeMode: 'all',
    });

  const geo = readGeoQuery(scope);
  if (!geo) return queryCity();

  const nearby = await fetchNearbyWatchEventsForDiscovery({ ...page, ...geo });
  if (!hasFailed(nearby)) return nearby;

  const city = await queryCity();
  const events = filterEventsInsideBox(city.events, geo.bbox);
  return events.length > 0
    ? { ...city, events, debugReason: 'geo_query_city_inventory_recovery', geoPlaceSource: 'city_recovery' }
    : nearby;
}

export async function fetchDiscoveryFoundation(
  scope: DiscoveryFoundationScope,
  now?: Date,
): Promise<FoundationValue> {
  const backendCityKey = resolveFoundationCityKey(scope);
  const trip = { dateWindow: resolveFoundationDateWindow(scope), timeZone: scope.location.timezone };

  const envelope = await queryScope(scope);
  const recovery = await recoverEventsAfterLoadFailure({
    ...trip,
    backendCityKey,
    loadedEvents: filterDiscoverableEvents(dedupeEventsById(envelope.events), trip, now),
    loadError: hasFailed(envelope) ? (envelope.debugReason ?? 'discovery_fetch_failed') : null,
  });

  const events = filterDiscoverableEvents(recovery.events, trip, now);
  const geo = readGeoQuery(scope);
  return {
    ...envelope,
    events: geo ? filterEventsInsideBox(events, geo.bbox) : events,
    backendCityKey,
    locationRevision: scope.location.revision,
    loadError: recovery.loadError,
    usedRecovery: recovery.usedContentFallback,
  };
}
