import { getHomeQuickFilterEmptyCopy } from '@i18n/copy/discovery';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveEventsEmptyCopyKind, resolveEventsTrueEmptyCopy } from '@/domain/discovery/feed/emptyStates';
import { hasIntentionalHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import { resolveTravelEventsEmptyState } from '@/domain/home/feed/travelEmptyState';
import type { EventsFeedResult } from '@/hooks/discovery/useEvents';

import { useHomeFilter } from '../homeFilterContext';

export function useFeedEmptyPanel(
  { anchor, events, isHiddenByFilters, resolvedEmptyState: timeState }: EventsFeedResult,
  hasCuratedLists: boolean,
) {
  const { t } = useAppTranslation();
  const filter = useHomeFilter();
  const { quickFilter, searchCategory } = filter;
  const query = filter.searchQuery.trim();
  const hasZeroEvents = events.length === 0;
  const hasFilters = hasIntentionalHomeEventFilters({
    quickFilter,
    activeFilters: filter.activeFilters,
    eventCategory: filter.eventCategoryFilter,
  });

  const travelState = resolveTravelEventsEmptyState({
    travelActive: anchor.travelModeDiscoveryActive && hasZeroEvents,
    querySettled: true,
    cityName: anchor.cityLabel,
    dateRangeLabel: anchor.dateRangeLabel,
    browsingFullCity: filter.browseFullTravelCity,
  });
  const kind = resolveEventsEmptyCopyKind({
    hasTravelEmptyState: travelState !== null,
    hasTimeFilterEmptyState: timeState !== null,
    // A search without results isn't a filter that the member could clear.
    isHiddenByFilters: isHiddenByFilters && hasFilters,
    quickFilter,
    hasSearchIntent: query !== '' || searchCategory !== null,
    hasZeroEvents,
    hasCuratedLists,
  });

  const copyByKind = {
    travel: travelState,
    time_filter: timeState,
    filter_hidden: null,
    quick_filter: getHomeQuickFilterEmptyCopy(quickFilter ?? 'now'),
    // Mention only events, because the search may have found a place with that name.
    search: query
      ? {
          title: t('home.searchEmpty.events.titleWithQuery', { query }),
          body: t('home.searchEmpty.events.bodyWithQuery'),
        }
      : null,
    curated_lists: { title: t('home.eventsEmptyWithListsTitle'), body: t('home.eventsEmptyWithListsBody') },
    true_empty: resolveEventsTrueEmptyCopy({ cityName: anchor.cityLabel }),
    generic: null,
  };
  const { title, body } = copyByKind[kind] ?? {
    title: t('home.searchEmpty.defaultBrowseTitle'),
    body: t('home.searchEmpty.defaultBrowseBody'),
  };

  const actions = {
    show_today: () => filter.setQuickFilter('today'),
    show_all: () => filter.setQuickFilter(null),
    reset: filter.resetFilters,
    see_all_city: () => filter.setBrowseFullTravelCity(true),
    search_city() {
      filter.setSearchQuery(firstNameSegment(anchor.cityName) || anchor.cityName);
      filter.setShowSearch(true);
    },
  };
  const ways = timeState ?? travelState;

  return {
    kind,
    panel: {
      title,
      body,
      actionLabel: ways?.primaryActionLabel,
      onAction: ways ? actions[ways.primaryAction] : undefined,
      secondaryActionLabel: ways?.secondaryActionLabel,
      onSecondaryAction: ways?.secondaryAction && actions[ways.secondaryAction],
    },
  };
}
