import { useCallback, useMemo } from 'react';

import { buildFeedList, describeFeed } from '@/domain/discovery/feed/feedView';
import type { HomeEventFilterOptions } from '@/domain/discovery/filters/homeFilters';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useJsonStableValue } from '@/hooks/ranking/useJsonStableValue';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useMatchday } from '@/hooks/sports/useMatchday';

import { useDiscoveryCityAnchor } from './useDiscoveryCityAnchor';
import { useEmptyFeedReport } from './useEmptyFeedReport';
import { rereadSavedMarks, useFeedSavedMarks } from './useFeedSavedMarks';
import { useScopedEventsFeed } from './useScopedEventsFeed';

type UseEventsOptions = {
  filters?: HomeEventFilterOptions;
  /** Pass false for a view that is mounted but hidden. */
  fetchEnabled?: boolean;
  ignoreTripDates?: boolean;
};

export type EventsFeedResult = ReturnType<typeof useEvents>;

export function useEvents({ filters, fetchEnabled = true, ignoreTripDates }: UseEventsOptions = {}) {
  const anchor = useDiscoveryCityAnchor();
  const { feed, state, canLoad } = useScopedEventsFeed(
    ignoreTripDates ? { ...anchor, dateWindow: undefined } : anchor,
    fetchEnabled,
  );
  const cityKey = anchor.backendCityKey ?? anchor.cityKey;
  const { events: loadedEvents, toggleBookmark } = useFeedSavedMarks(state.rows, cityKey);
  const events = useListedEvents(loadedEvents, fetchEnabled);
  const { matchdayActive: worldCupMode } = useMatchday();

  const filterOptions = useJsonStableValue<HomeEventFilterOptions>({
    cityTimeZone: anchor.location.timezone,
    originCoordinates: anchor.deviceCoordinates,
    ...filters,
  });
  const list = useMemo(() => buildFeedList(events, filterOptions), [events, filterOptions]);
  useEmptyFeedReport({ scope: feed.scope, state, list, filterOptions, fetchEnabled });

  const refresh = useCallback(async () => {
    if (!anchor.hydrated) return;
    void rereadSavedMarks(cityKey);
    await feed.refresh();
  }, [anchor.hydrated, cityKey, feed]);

  const loadMore = useCallback(async () => {
    if (canLoad) await feed.loadMore();
  }, [canLoad, feed]);

  const explanation = describeFeed({ list, load: state, place: anchor, filterOptions, worldCupMode });
  const { isRecovered, settledPresentation } = explanation;
  // Until the first answer, the presentation is "error" as well.
  const hasFailed =
    !state.isLoading && (state.loadError !== null || isRecovered || settledPresentation === 'error');
  // An empty city may get its first event at any time. Nothing can move in an empty list, so read it again too.
  const isEmpty = state.hasLoadedInitialData && loadedEvents.length === 0;
  useRetryWhileFailed(canLoad && (hasFailed || isEmpty), feed.retry);

  return {
    /** All events as loaded, including those that have been removed since. */
    loadedEvents,
    events,
    ...list,
    filterOptions,
    ...explanation,
    isLoading: state.isLoading,
    hasLoadedInitialData: state.hasLoadedInitialData,
    loadError: state.loadError,
    hasMore: state.hasMore,
    isLoadingMore: state.isLoadingMore,
    refreshNonce: state.refreshNonce,
    usedFetchFallback: state.usedFetchFallback,
    fetchFallbackTier: state.usedFetchFallback ? ('launch_city' as const) : null,
    anchor,
    weights: feed.scope.weights,
    refresh,
    loadMore,
    toggleBookmark,
    /** Seen events rank lower in the next load. */
    markEventsSeen: feed.markEventsSeen,
  };
}
