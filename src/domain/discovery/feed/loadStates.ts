/*
 * Holds the loading decisions as functions without state. Some pick between events, a skeleton, an
 * error and an empty screen; others decide whether events in memory survive a change of city, an
 * empty refresh or a late response. A timeout gets its own error code, which is stored as a load
 * error and so passes through the same screen choice as other failures.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { isCount } from '@/core/values/read';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { isSameDiscoveryMetro } from '@/domain/geography/scope/inventoryCity';

import { isDiscoveryFetchError } from '../fetchResult';

// Decides what the feed shows while it loads, so that it neither flickers nor hides a failure.

export type EventsLoadUi = 'events' | 'skeleton' | 'error' | 'empty';

type CityChange = { inMemoryEventCount: number; previousCityKey: MaybeText; nextCityKey: MaybeText };

export const EVENTS_DISCOVERY_LOAD_TIMEOUT = 'discovery_load_timeout';

/**
 * Events win over loading and errors, so a refresh or its failure doesn't replace a filled list.
 * With 0 events and an error, a running load still shows the skeleton.
 */
export function resolveEventsFeedLoadUi(feed: {
  eventCount: number;
  isLoading: boolean;
  loadError: MaybeText;
  hasLoadedInitialData: boolean;
}): EventsLoadUi {
  if (feed.eventCount > 0) return 'events';
  if (feed.isLoading) return 'skeleton';
  if (feed.loadError) return 'error';
  return feed.hasLoadedInitialData ? 'empty' : 'skeleton';
}

export function resolveCombinedHomeEventsLoadUi(feed: {
  visibleEventCount: number;
  primaryIsLoading: boolean;
  primaryHasLoaded: boolean;
  primaryError: MaybeText;
  supplementalEnabled: boolean;
  supplementalIsLoading: boolean;
  supplementalError: MaybeText;
}): EventsLoadUi {
  // A primary load that hasn't finished is already counted as loading, so hasLoadedInitialData can
  // be fixed at true. The supplemental load has a say only while it is enabled.
  return resolveEventsFeedLoadUi({
    eventCount: feed.visibleEventCount,
    isLoading:
      feed.primaryIsLoading ||
      !feed.primaryHasLoaded ||
      (feed.supplementalEnabled && feed.supplementalIsLoading),
    loadError: feed.primaryError || (feed.supplementalEnabled ? feed.supplementalError : null),
    hasLoadedInitialData: true,
  });
}

export function mustNeverClearPopulatedSameMetroEvents(change: CityChange): boolean {
  const previous = resolveBackendCityKey(change.previousCityKey);
  const next = resolveBackendCityKey(change.nextCityKey);
  if (change.inMemoryEventCount === 0 || !previous || !next) return false;
  // The resolved keys and the original keys are both compared, and one match is enough to keep the
  // events.
  return (
    isSameDiscoveryMetro(previous, next) || isSameDiscoveryMetro(change.previousCityKey, change.nextCityKey)
  );
}

/**
 * Events that were peeked at, or events of the same metro in memory, avoid both the clearing and
 * the loader.
 */
export function shouldKeepWarmEventsFeed(change: CityChange & { peekedEventCount: number }): {
  clearEvents: boolean;
  showBlockingLoader: boolean;
} {
  if (change.peekedEventCount > 0 || mustNeverClearPopulatedSameMetroEvents(change)) {
    return { clearEvents: false, showBlockingLoader: false };
  }
  const next = resolveBackendCityKey(change.nextCityKey);
  // Two unresolved keys would be equal, so the next key must exist before the cities count as the
  // same. For the same city with 0 events in memory, nothing is cleared but the loader is shown.
  const isSameCity = Boolean(next) && next === resolveBackendCityKey(change.previousCityKey);
  return { clearEvents: !isSameCity, showBlockingLoader: !isSameCity || change.inMemoryEventCount === 0 };
}

export function shouldKeepLastGoodEventsOnEmptyRefresh(load: {
  nextEventCount: number;
  inMemoryEventCount: number;
  sameMetroKept: boolean;
}): boolean {
  return load.nextEventCount === 0 && load.inMemoryEventCount > 0 && load.sameMetroKept;
}

/** A late response is still used if the screen would otherwise be empty. */
export function shouldApplySupersededEventsLoad(load: {
  sameViewer: boolean;
  resultEventCount: number;
  inMemoryEventCount: number;
  resultCityKey: MaybeText;
  currentCityKey: MaybeText;
}): boolean {
  const { resultCityKey, currentCityKey } = load;
  // A late response may fill an empty screen for the same viewer, but it must never replace events
  // that are already there.
  if (!load.sameViewer || load.resultEventCount === 0 || load.inMemoryEventCount > 0) return false;
  if (!resultCityKey || !currentCityKey) return false;
  return resultCityKey === currentCityKey || isSameDiscoveryMetro(resultCityKey, currentCityKey);
}

export function isEventsDiscoveryTimeoutError(loadError: MaybeText): boolean {
  // This matches the word anywhere in any letter case, so it covers EVENTS_DISCOVERY_LOAD_TIMEOUT
  // as well as other timeout messages.
  return /timeout/i.test(loadError ?? '');
}

export function shouldWatchEventsDiscoveryLoad(feed: {
  fetchEnabled: boolean;
  isLoading: boolean;
  eventCount: number;
}): boolean {
  return feed.fetchEnabled && feed.isLoading && feed.eventCount === 0;
}

export function resolveEventsDiscoveryTimeoutError(feed: {
  existingEventCount: number;
  previousLoadError: string | null;
}): string | null {
  // An earlier error is kept because it is more specific than the timeout. With events on hand and
  // no earlier error, the timeout goes unreported.
  return feed.previousLoadError ?? (feed.existingEventCount > 0 ? null : EVENTS_DISCOVERY_LOAD_TIMEOUT);
}

export function resolveDiscoverySettledPresentation(load: {
  unresolvedCityKey?: string | boolean | null;
  loadError: MaybeText;
  renderedCount: number;
  sourceStatus: MaybeText;
  debugReason?: MaybeText;
  rawDbRows?: number | null;
}): 'error' | 'empty' | 'filter_hidden' {
  if (load.unresolvedCityKey || load.loadError) return 'error';
  // Loaded events settle the matter before the source is examined, so a missing status can't turn
  // them into an error.
  if (load.renderedCount > 0) return 'empty';

  const wasAnswered = load.sourceStatus === 'backend' || load.sourceStatus === 'empty';
  // Emptiness must be proven: the source has to have answered, without a fetch error, and with a
  // valid row count. After that, 0 rows give 'empty' and 12 rows give 'filter_hidden'.
  if (
    !wasAnswered ||
    isDiscoveryFetchError(load.sourceStatus, load.debugReason) ||
    !isCount(load.rawDbRows)
  ) {
    return 'error';
  }
  return load.rawDbRows > 0 ? 'filter_hidden' : 'empty';
}
