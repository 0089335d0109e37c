/*
 * Holds the rules for finishing a load: which error it leaves, which events enter the feed,
 * whether another page may follow and how sample events fill in. The functions keep no state, so
 * the caller passes in the counts and flags of the load.
 */
import { filterDiscoveryFeedEvents } from '@/domain/events/categories/eventClassification';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';

import { dedupeEventsById } from '../dedupeEvents';
import { GET_EVENTS_FOR_CITY_SERVER_MAX_LIMIT } from '../discoveryLimits';
import { type DiscoveryFetchResult, isDiscoveryFetchError } from '../fetchResult';

type Events = readonly DiscoveryEvent[];

export const EVENTS_PAGE_SIZE = GET_EVENTS_FOR_CITY_SERVER_MAX_LIMIT;
/** The feed loads no pages at or beyond this offset. */
export const EVENTS_PAGING_CEILING = 500;

export function settleLoadError(
  { sourceStatus, debugReason, sync }: DiscoveryFetchResult,
  load: { keptCount: number; isLaterPage: boolean; isTrip: boolean },
): string | null {
  const hasFailed =
    debugReason !== 'curated_event_recovery' && isDiscoveryFetchError(sourceStatus, debugReason);
  // A failed later page is reported even if events were kept. On a first page, kept events
  // suppress the error.
  if (hasFailed && (load.isLaterPage || load.keptCount === 0)) return debugReason ?? 'discovery_fetch_failed';
  if (load.keptCount > 0) return null;
  // Without counts, an empty list can't be told apart from lost rows, so it is reported as an
  // error.
  if (!sync) return debugReason ?? 'discovery_row_count_unknown';
  // A trip's query includes an extra day at each end. Events that are removed because of the exact dates don't count as
  // lost.
  const liesOutsideTrip = load.isTrip && sync.mappedWithCoordinates > 0;
  // With 12 rows read and none kept, the rows were hidden. On a trip with 2 mapped events, the
  // result is null.
  return sync.rawDbRows > 0 && !liesOutsideTrip ? 'discovery_rows_hidden' : null;
}

/**
 * Sample data passes through unchanged. Real data loses the local World Cup entries and whatever
 * the main feed filter rejects.
 */
export function toEventsFeedState(events: Events, usesMockData: boolean): Events {
  return usesMockData
    ? events
    : filterMainFeedEvents(events.filter(({ source }) => source !== 'world_cup_local'));
}

export function shouldEnableNextEventsCityPage(load: {
  cityKey: string | null | undefined;
  queryMode: 'city' | 'geo';
  includeMockFoundation: boolean;
  usedFetchFallback: boolean;
  loadError: string | null;
  backendRowsRead?: number;
}): boolean {
  const readsCity = Boolean(load.cityKey) && load.queryMode !== 'geo' && !load.includeMockFoundation;
  // A full page suggests that more rows follow, while a shorter one ends the paging. A missing row
  // count is read as 0 and so stops it too.
  return (
    readsCity && !load.usedFetchFallback && !load.loadError && (load.backendRowsRead ?? 0) >= EVENTS_PAGE_SIZE
  );
}

export function mergeDiscoveryEventsWithMockFallback(primary: Events, mock: Events): DiscoveryEvent[] {
  const real = filterDiscoveryFeedEvents(primary);
  // The ids come from the events that passed the filter. A real event that was filtered out
  // doesn't block a sample event with the same id.
  const realIds = new Set(real.map(({ id }) => id));
  return dedupeEventsById([...real, ...filterDiscoveryFeedEvents(mock).filter(({ id }) => !realIds.has(id))]);
}
