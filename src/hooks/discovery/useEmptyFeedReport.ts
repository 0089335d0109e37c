import { useEffect, useRef } from 'react';

import { reportRuntimeError } from '@/core/telemetry/captureError';
import { createRuntimeError } from '@/core/telemetry/runtimeError';
import { buildEventsFeedEmptyDiagnostic } from '@/domain/discovery/feed/emptyFeedDiagnostic';
import type { FeedList } from '@/domain/discovery/feed/feedView';
import type { HomeEventFilterOptions } from '@/domain/discovery/filters/homeFilters';
import { toEventsTimeFilter } from '@/domain/discovery/filters/quickFilters';
import type { EventsFeedState } from '@/stores/discovery/eventsFeed';
import type { FeedScope } from '@/stores/discovery/feedRanker';

type ReportedFeed = {
  scope: FeedScope;
  state: EventsFeedState;
  list: FeedList;
  filterOptions: HomeEventFilterOptions;
  fetchEnabled: boolean;
};

/** Doesn't contain the member's search text, because the report may leave the device. */
function summarizeFilters({ list, filterOptions: filters }: ReportedFeed) {
  return {
    searchActive: Boolean(filters.searchQuery?.trim()),
    searchCategoryActive: Boolean(filters.searchCategory),
    eventCategoryActive: Boolean(filters.eventCategory),
    quickFilterActive: Boolean(filters.quickFilter),
    timeFilter: toEventsTimeFilter(filters.quickFilter),
    interests: filters.activeFilters?.interests.length ?? 0,
    venueTypes: filters.activeFilters?.venueTypes.length ?? 0,
    languages: filters.activeFilters?.languages.length ?? 0,
    vibes: filters.activeFilters?.vibes?.length ?? 0,
    filteredCount: list.filteredEvents.length,
    hiddenByFilters: list.isHiddenByFilters,
  };
}

export function useEmptyFeedReport(feed: ReportedFeed): void {
  const { scope, state, list, fetchEnabled } = feed;
  const lastSignature = useRef<string | undefined>(undefined);
  const diagnostic = buildEventsFeedEmptyDiagnostic({
    ...state,
    fetchEnabled,
    eventCount: state.rows.length,
    displayCount: list.displayEvents.length,
    cityKey: scope.location.cityKey,
    cityName: scope.cityName ?? null,
    backendCityKey: scope.backendCityKey ?? null,
    discoveryQueryMode: scope.queryMode,
    hasCoordinates: typeof scope.lat === 'number' && typeof scope.lng === 'number',
    travelModeActive: scope.travelModeActive,
    isAuthenticated: Boolean(scope.userId),
    clientFilters: summarizeFilters(feed),
  });

  useEffect(() => {
    if (diagnostic && diagnostic.signature !== lastSignature.current) {
      reportRuntimeError(createRuntimeError(diagnostic.envelope));
    }
    lastSignature.current = diagnostic?.signature;
  }, [diagnostic]);
}
