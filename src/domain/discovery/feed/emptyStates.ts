/*
 * Chooses what an event feed says when it has nothing to list, and whether a list that does have
 * events needs a fallback banner. The functions decide from counts and flags that the caller has
 * worked out, and two of them also translate the text. A time-filter empty state carries its own
 * flag against the banner, which the caller can hand on to the banner check.
 */
import { t } from '@i18n/i18n';

import { firstNameSegment } from '@/domain/geography/cityKeyText';

import type { EventsTimeFilter } from '../filters/quickFilters';

export type EventsTimeFilterEmptyState = {
  kind: 'time_filter_now' | 'time_filter_today';
  title: string;
  body: string;
  primaryActionLabel: string;
  primaryAction: 'show_today' | 'show_all';
  secondaryActionLabel: string;
  secondaryAction: 'reset';
  suppressFallbackBanner: true;
};

/**
 * The first match wins, so a travel or time-filter state takes priority over the more general
 * kinds. With quickFilter 'today' and hasZeroEvents true, the result is 'quick_filter', not
 * 'true_empty'.
 */
export function resolveEventsEmptyCopyKind(feed: {
  hasTravelEmptyState: boolean;
  hasTimeFilterEmptyState: boolean;
  isHiddenByFilters: boolean;
  quickFilter: string | null | undefined;
  hasSearchIntent: boolean;
  hasZeroEvents: boolean;
  hasCuratedLists: boolean;
}) {
  if (feed.hasTravelEmptyState) return 'travel';
  if (feed.hasTimeFilterEmptyState) return 'time_filter';
  if (feed.isHiddenByFilters) return 'filter_hidden';
  if (feed.quickFilter === 'now' || feed.quickFilter === 'today') return 'quick_filter';
  if (!feed.hasZeroEvents) return feed.hasSearchIntent ? 'search' : 'generic';
  return feed.hasCuratedLists ? 'curated_lists' : 'true_empty';
}

export function resolveEventsEmptyState(feed: {
  selectedTimeFilter: EventsTimeFilter;
  totalAvailableCount: number;
  filteredCount: number;
  todayCount: number;
  hasNonTimeFilters?: boolean;
}): EventsTimeFilterEmptyState | null {
  const { selectedTimeFilter: filter, totalAvailableCount, todayCount } = feed;
  // The time filter is blamed only when events exist and no other kind of filter is set. Otherwise
  // null leaves the message to another empty state. Returning on 'all' also narrows the type that
  // `kind` is built from.
  if (filter === 'all' || feed.filteredCount > 0 || totalAvailableCount === 0 || feed.hasNonTimeFilters)
    return null;

  // With 'now' and 3 events today, the main button offers today's events. With 'today', or when
  // todayCount is 0, it offers all events and the body gives the total.
  const offersToday = filter === 'now' && todayCount > 0;
  return {
    kind: `time_filter_${filter}`,
    title: t(filter === 'now' ? 'discovery.timeFilter.nothingNow' : 'discovery.timeFilter.nothingToday'),
    body: offersToday
      ? t('discovery.timeFilter.laterToday', { count: todayCount })
      : t('discovery.timeFilter.upcoming', { count: totalAvailableCount }),
    primaryActionLabel: t(offersToday ? 'discovery.timeFilter.showToday' : 'discovery.timeFilter.showAll'),
    primaryAction: offersToday ? 'show_today' : 'show_all',
    secondaryActionLabel: t('discovery.timeFilter.reset'),
    secondaryAction: 'reset',
    suppressFallbackBanner: true,
  };
}

export function resolveEventsTrueEmptyCopy({ cityName }: { cityName?: string | null }) {
  const city = firstNameSegment(cityName);
  return {
    title: city ? t('home.eventsTrueEmptyTitle', { city }) : t('home.eventsTrueEmptyTitleGeneric'),
    body: t('home.eventsTrueEmptyBody'),
  };
}

/** Whether the current list needs a banner. The function of the same name in `fallbackReason.ts` checks the reason. */
export function shouldShowEventsFallbackBanner(feed: {
  hasLoadedInitialData: boolean;
  isLoading: boolean;
  displayCount: number;
  isHiddenByFilters: boolean;
  usingDiscoveryFallback: boolean;
  usedFetchFallback: boolean;
  selectedTimeFilter: EventsTimeFilter;
  suppressFallbackBanner?: boolean;
}): boolean {
  if (!feed.hasLoadedInitialData || feed.isLoading || feed.suppressFallbackBanner) return false;
  // A count of 0 rules the banner out, since there are no events on the screen for it to explain.
  if (feed.displayCount === 0 || feed.isHiddenByFilters || feed.selectedTimeFilter !== 'all') return false;
  return feed.usingDiscoveryFallback || feed.usedFetchFallback;
}
