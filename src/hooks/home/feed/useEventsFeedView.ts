import { useCallback, useEffect, useMemo, useState } from 'react';

import { resolveCombinedHomeEventsLoadUi } from '@/domain/discovery/feed/loadStates';
import { hasIntentionalHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import {
  isCuratedInventoryFeedDisagreement,
  selectFirstOpenEventsRecoveryTarget,
} from '@/domain/home/feed/firstOpenRecovery';
import { shouldMarkHomeFirstContentReady } from '@/domain/home/firstContent';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';
import { useEvents } from '@/hooks/discovery/useEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCuratedListEventIdsByCity } from '@/services/curated/cityEventIds';
import { markHomeTabContentReady } from '@/services/home/homeTabTiming';

import { useHomeFilter } from '../homeFilterContext';
import { useSyncSearchableEvents } from '../useSyncSearchableEvents';
import { useFeedContent } from './useFeedContent';
import { useFeedListings } from './useFeedListings';
import { useFirstOpenRecovery } from './useFirstOpenRecovery';

/** More cards than fit on a phone's screen. */
const FULL_WINDOW = 8;

export type EventsFeedView = ReturnType<typeof useEventsFeedView>;

export function useEventsFeedView(isActive: boolean) {
  const { quickFilter, activeFilters, applyTextFilter, ...filter } = useHomeFilter();
  const filters = {
    ...(filter.searchQuery &&
      applyTextFilter && {
        applyTextFilter,
        searchQuery: filter.searchQuery,
        searchCategory: filter.searchCategory,
        sceneSearchParsed: filter.sceneSearchParsed,
        sceneSearchLocation: filter.sceneSearchLocation,
      }),
    quickFilter,
    activeFilters,
    eventCategory: filter.eventCategoryFilter,
  };
  const isNarrowed = hasIntentionalHomeEventFilters(filters);

  const feed = useEvents({ filters, fetchEnabled: isActive, ignoreTripDates: filter.browseFullTravelCity });
  const { anchor, isLoading, hasLoadedInitialData, loadError, hasMore, isLoadingMore, loadMore } = feed;
  const travelActive = anchor.travelModeDiscoveryActive;
  const cityKey = anchor.backendCityKey ?? anchor.cityKey;
  const tripKey = [cityKey, anchor.dateWindow?.startDate, anchor.dateWindow?.endDate].join('|');
  const listings = useFeedListings(feed, filter.browseFullTravelCity);
  const content = useFeedContent(feed, listings.events, {
    isNarrowed,
    isSearch: Boolean(filters.searchQuery?.trim()),
  });
  const allEvents = useMemo(() => [...feed.events, ...listings.events], [feed.events, listings.events]);
  useSyncSearchableEvents('home-events', feed.events);

  // Only if the city seems empty, check whether its curated lists have events.
  const hasAnswered = hasLoadedInitialData || loadError !== null;
  const seemsEmpty = hasAnswered && feed.events.length === 0 && !isNarrowed;
  const { data: lists = [] } = useCuratedListsByCity(seemsEmpty ? cityKey : null);
  const { value: listedEventIds = [] } = useScopedValue(seemsEmpty ? cityKey : null, () =>
    fetchCuratedListEventIdsByCity(cityKey ?? ''),
  );

  const [refreshing, setRefreshing] = useState(false);
  const { refresh: refreshEvents } = feed;
  const { refresh: refreshListings } = listings;
  const refresh = useCallback(() => {
    setRefreshing(true);
    void Promise.all([refreshEvents(), refreshListings()]).finally(() => setRefreshing(false));
  }, [refreshEvents, refreshListings]);

  const counts = { eligibleEventCount: feed.events.length, curatedEligibleEventCount: listedEventIds.length };
  const isRecovering = useFirstOpenRecovery({
    scope: `${useSessionOwnerId()}|${tripKey}`,
    cityKey: anchor.backendCityKey,
    loadError,
    retry: async (target) => (target === 'hospitality' ? refreshListings() : refreshEvents()),
    target: selectFirstOpenEventsRecoveryTarget({
      hasLoadedInitialData,
      primaryLoading: isLoading || refreshing,
      hasAnyPrimaryEvents: feed.events.length > 0,
      visibleEventCount: content.eventCount,
      hasIntentionalFilters: isNarrowed,
      travelActive,
      primaryError: loadError,
      ...counts,
      inventoryDisagreement: isCuratedInventoryFeedDisagreement({
        ...counts,
        narrowedByUser: isNarrowed,
        hasLoadedInitialData,
        isLoading,
      }),
      supplementalLoading: listings.isLoading,
      supplementalError: listings.loadError,
    }),
  });

  // Keep loading pages while the filtered list is shorter than the screen. A later page may contain matching events,
  // and a list that doesn't scroll never asks for more.
  const isSearchingOn = content.eventCount === 0 && hasMore;
  const isFillingUp = isSearchingOn || (isNarrowed && hasMore && content.eventCount < FULL_WINDOW);
  useEffect(() => {
    if (isFillingUp && !isLoadingMore) void loadMore();
  }, [isLoadingMore, loadMore, isFillingUp]);

  // An empty result that may be wrong counts as a failure, not as a city without events.
  const hasFailed = feed.events.length === 0 && feed.settledPresentation === 'error';
  const status = resolveCombinedHomeEventsLoadUi({
    visibleEventCount: content.eventCount,
    primaryIsLoading: isLoading || isRecovering || isSearchingOn,
    primaryHasLoaded: hasAnswered,
    primaryError: hasFailed ? (loadError ?? 'discovery_unresolved') : null,
    supplementalEnabled: true,
    supplementalIsLoading: listings.isLoading,
    // This error is shown only in place of an empty list. Without filters, say that the city has no events, even if the
    // listings failed to load. With filters, a listing might have matched, so show the error.
    supplementalError: isNarrowed ? listings.loadError : null,
  });

  useEffect(() => {
    const hasVisibleContent = status === 'events';
    const isReady = shouldMarkHomeFirstContentReady({
      hasVisibleContent,
      hasBlockingError: status === 'error',
      isBlockingLoading: status === 'skeleton',
      isSettledEmpty: status === 'empty',
    });
    if (isReady) markHomeTabContentReady('events', Date.now(), hasVisibleContent);
  }, [status]);

  // "See all of the city" applies to one trip only.
  const { setBrowseFullTravelCity } = filter;
  useEffect(() => () => setBrowseFullTravelCity(false), [setBrowseFullTravelCity, tripKey]);

  const listKey = JSON.stringify([tripKey, filters]);
  return {
    feed,
    anchor,
    allEvents,
    content,
    status,
    cityKey,
    tripKey,
    listKey,
    isNarrowed,
    isFillingUp,
    refreshing,
    refresh,
    hasCuratedLists: lists.length > 0,
  };
}
