/*
 * Turns loaded events and the state of their load into what the feed shows. `buildFeedList` comes
 * first: it filters, orders and counts the events. `describeFeed` takes that result and picks the
 * empty state, the fallback reason, the banner and the settled presentation. Both need the same
 * filter options, because the second judges the list by the filters that produced it.
 */
import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveSelectedAreaKey } from '@/domain/geography/markets/localAreas';
import { resolveMetroFallbackBannerCopy } from '@/domain/geography/markets/metroFallbackCopy';
import { isInArea } from '@/domain/ranking/scores/eventSignals';

import {
  applyHomeEventFilters,
  hasIntentionalHomeEventFilters,
  type HomeEventFilterOptions,
} from '../filters/homeFilters';
import { countEventsForQuickFilter, toEventsTimeFilter } from '../filters/quickFilters';
import { resolveEventsBannerCopy } from './bannerCopy';
import { resolveEventsEmptyState, shouldShowEventsFallbackBanner } from './emptyStates';
import {
  resolveDiscoveryFallbackReason,
  shouldShowEventsFallbackBanner as isWorthABanner,
} from './fallbackReason';
import { resolveEventsFeedDisplay } from './feedDisplay';
import { resolveDiscoverySettledPresentation } from './loadStates';
import type { EventsPipelineDiagnostics } from './pipelineDiagnostics';
import type { RecoverySource } from './recoveryRules';

/**
 * Derived from the builder, so a field added there reaches `describeFeed` without a second
 * declaration.
 */
export type FeedList = ReturnType<typeof buildFeedList>;

type FeedLoad = {
  isLoading: boolean;
  hasLoadedInitialData: boolean;
  loadError: string | null;
  usedFetchFallback: boolean;
  recoverySource: RecoverySource | null;
  diagnostics: EventsPipelineDiagnostics | null;
};

type FeedPlace = {
  cityKey: string;
  cityName: string;
  travelModeDiscoveryActive: boolean;
  unresolvedCityKey?: string | boolean | null;
};

export function buildFeedList(events: readonly DiscoveryEvent[], filterOptions: HomeEventFilterOptions) {
  // One moment serves the filter and both counts, so they agree on which events are on now. The
  // counts cover all loaded events, not the filtered ones, and can therefore say what another time
  // filter would offer.
  const now = currentDate();
  const filteredEvents = applyHomeEventFilters(events, filterOptions, now);
  const featuredEvents = events.filter(({ isFeatured }) => isFeatured);
  return {
    filteredEvents,
    featuredEvents,
    ...resolveEventsFeedDisplay({ events, featuredEvents, filteredEvents, filterOptions }),
    timeFilterCounts: {
      all: events.length,
      now: countEventsForQuickFilter(events, 'now', now),
      today: countEventsForQuickFilter(events, 'today', now, filterOptions.cityTimeZone),
    },
  };
}

export function describeFeed(feed: {
  list: FeedList;
  load: FeedLoad;
  place: FeedPlace;
  filterOptions: HomeEventFilterOptions;
  worldCupMode: boolean;
}) {
  const { list, load, place, filterOptions, worldCupMode } = feed;
  const { travelModeDiscoveryActive } = place;
  const selectedTimeFilter = toEventsTimeFilter(filterOptions.quickFilter);
  // Clearing quickFilter leaves the other filters to be judged alone. Without this, a time filter
  // could count as a reason against its own empty state.
  const hasNonTimeFilters = hasIntentionalHomeEventFilters({ ...filterOptions, quickFilter: null });
  const displayCount = list.displayEvents.length;
  // Events from memory or the cache stand in for a failed load, so several checks below treat them
  // differently from fresh ones.
  const isRecovered = load.recoverySource !== null;

  // This uses the filtered count, not displayCount, because the display list may have been
  // refilled with unfiltered events. For 'now' with 0 matches, 40 events in all and 5 today, the
  // state offers today's events.
  const resolvedEmptyState = resolveEventsEmptyState({
    selectedTimeFilter,
    totalAvailableCount: list.timeFilterCounts.all,
    todayCount: list.timeFilterCounts.today,
    filteredCount: list.filteredEvents.length,
    hasNonTimeFilters,
  });
  // The spread supplies usedFetchFallback and recoverySource. Without diagnostics, the city counts
  // as having 0 rows and an unknown status.
  const reason = resolveDiscoveryFallbackReason({
    ...load,
    usingDiscoveryFallback: list.usingDiscoveryFallback,
    exactCityRows: load.diagnostics?.mappedWithCoordinates ?? 0,
    exactCitySourceStatus: load.diagnostics?.sourceStatus,
    exactCityDebugReason: load.diagnostics?.debugReason,
    recoveryLoadError: load.loadError,
    travelModeDiscoveryActive,
    filterOptions,
  });
  // A reason without events on the screen is dropped, except 'travel_mode_empty', which is kept at
  // a count of 0.
  const fallbackReason = isWorthABanner(reason, displayCount) ? reason : null;

  // After a failed refresh, the list may still show old events. The banner must then report the failure. It must not say
  // that the events are from elsewhere.
  const areaKey = resolveSelectedAreaKey(place);
  // An empty display list also makes this true when an area is selected, but the banner still
  // stays hidden because displayCount is then 0. Other filters rule it out, since they may be what
  // removed the area's events.
  const isAreaEmpty =
    areaKey !== null &&
    !hasNonTimeFilters &&
    !isRecovered &&
    !list.displayEvents.some((event) => isInArea(event, areaKey));
  // For recovered events, the list and the travel flag are withheld, so the copy can't be drawn
  // from where those old events take place.
  const bannerCopy = resolveEventsBannerCopy({
    worldCupMode,
    fallbackReason,
    fallbackActive: list.usingDiscoveryFallback,
    renderedEvents: isRecovered ? [] : list.displayEvents,
    activeCityLabel: place.cityName,
    activeCityKey: place.cityKey,
    strictFilterActive: hasNonTimeFilters,
    searchActive: Boolean(filterOptions.searchQuery?.trim()),
    travelModeDiscoveryActive: travelModeDiscoveryActive && !isRecovered,
  });
  const fallbackBannerCopy = isAreaEmpty ? resolveMetroFallbackBannerCopy(place) : bannerCopy;
  // The order matters: the named fields must follow the spreads to override them. An empty area
  // then counts as a fallback, and a recovery replaces the load's own usedFetchFallback, which
  // can't raise the banner by itself here.
  const showFallbackBanner = shouldShowEventsFallbackBanner({
    ...load,
    ...list,
    usingDiscoveryFallback: list.usingDiscoveryFallback || isAreaEmpty,
    usedFetchFallback: isRecovered,
    displayCount,
    selectedTimeFilter,
    suppressFallbackBanner: resolvedEmptyState?.suppressFallbackBanner,
  });

  // The rendered count is the number of loaded events, not of displayed ones. Events that are
  // merely filtered out therefore don't lead to the checks on a missing or failed answer.
  const settledPresentation = resolveDiscoverySettledPresentation({
    unresolvedCityKey: place.unresolvedCityKey,
    loadError: load.loadError,
    renderedCount: list.timeFilterCounts.all,
    sourceStatus: load.diagnostics?.sourceStatus,
    debugReason: load.diagnostics?.debugReason,
    rawDbRows: load.diagnostics?.backendRows,
  });

  return {
    settledPresentation,
    resolvedEmptyState,
    fallbackReason,
    fallbackBannerCopy,
    showFallbackBanner,
    /** The list shows events from memory or from the cache, because loading new ones failed. */
    isRecovered,
  };
}
