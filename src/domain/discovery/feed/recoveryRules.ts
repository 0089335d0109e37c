/*
 * Decides when an empty feed may be filled from another source, and which events already on hand
 * suit the current place and dates. The two checks for curated recovery apply at different points,
 * before and after the travel dates have narrowed the result. Both demand a first page for a known
 * city without signs of failure, so that a broken load isn't taken for an empty city.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { normalizeCityKey } from '@/domain/geography/cityKeyText';
import { isSameDiscoveryMetro } from '@/domain/geography/scope/inventoryCity';
import { filterItemsByTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { TravelDateWindow } from '@/domain/travel/travelModeState';

import type { DiscoverySourceStatus } from '../fetchResult';

export type RecoverySource = 'in_memory' | 'cache';

export type RecoveryScope = {
  backendCityKey?: string | null;
  dateWindow?: TravelDateWindow | null;
  timeZone?: string | null;
};

type FirstPage = {
  sourceStatus: DiscoverySourceStatus;
  offset?: number;
  cityKey?: string | null;
  debugReason?: string | null;
};

/**
 * Matches parts of words in any letter case, so a reason such as 'discovery_fetch_failed' counts
 * as a failure.
 */
const FAILURE_LIKE_REASON =
  /unavailable|error|exception|failed|timeout|network|57014|42501|supabase_not_configured/i;

export function eligibleRecoveryEvents(
  events: readonly DiscoveryEvent[],
  scope: RecoveryScope,
): DiscoveryEvent[] {
  const cityKey = normalizeCityKey(scope.backendCityKey);
  const isLocal = (event: DiscoveryEvent) => {
    const eventCityKey = normalizeCityKey(event.cityKey);
    // Once a city is given, an event without a usable city key is dropped, since nothing ties it
    // to the place.
    return eventCityKey !== '' && (eventCityKey === cityKey || isSameDiscoveryMetro(eventCityKey, cityKey));
  };
  // Without a city in the scope, events from all cities go on to the time and date filters.
  const current = filterMainFeedEvents(cityKey ? events.filter(isLocal) : events);
  return filterItemsByTravelDateWindow(current, scope.dateWindow, scope.timeZone);
}

function isSoundFirstPage({ offset, cityKey, debugReason }: FirstPage): boolean {
  // An offset of 0 and a missing offset both mean the first page. A missing debug reason isn't a
  // failure.
  return !offset && Boolean(cityKey?.trim()) && !FAILURE_LIKE_REASON.test(debugReason ?? '');
}

export function shouldAttemptCuratedDiscoveryRecovery(page: FirstPage & { eventCount: number }): boolean {
  return page.sourceStatus === 'empty' && page.eventCount === 0 && isSoundFirstPage(page);
}

export function shouldAttemptCuratedRecoveryAfterTravelWindow(
  page: FirstPage & { windowedEventCount: number; appendMode?: boolean },
): boolean {
  const wasAnswered = page.sourceStatus === 'backend' || page.sourceStatus === 'empty';
  // Unlike the check above, this accepts 'backend' too: the source may have returned events that
  // all fell outside the travel dates. Appended pages are excluded, as the list may already have
  // events.
  return wasAnswered && page.windowedEventCount === 0 && !page.appendMode && isSoundFirstPage(page);
}
