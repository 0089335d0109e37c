/*
 * Works out why a feed shows something other than a plain answer for the chosen city, and whether
 * that reason deserves a banner. The checks run from the feed's own fallback through recovered
 * events to the result of the city query, and the first match decides. Null means that there is
 * nothing to explain.
 */
import { isDiscoveryFetchError } from '../fetchResult';
import type { HomeEventFilterOptions } from '../filters/homeFilters';
import type { RecoverySource } from './recoveryRules';

export type DiscoveryFallbackReason =
  | 'category_filter_empty'
  | 'date_filter_empty'
  | 'network_failed'
  | 'backend_query_failed'
  | 'travel_mode_empty'
  | 'outside_city_fallback'
  | 'exact_city_empty';

type FallbackReasonInput = {
  usingDiscoveryFallback: boolean;
  usedFetchFallback: boolean;
  exactCityRows: number;
  exactCitySourceStatus?: string | null;
  exactCityDebugReason?: string | null;
  recoverySource?: RecoverySource | null;
  recoveryLoadError?: string | null;
  travelModeDiscoveryActive: boolean;
  fallbackTier?: string | null;
  filterOptions: HomeEventFilterOptions;
  /**
   * Added to exactCityRows when deciding whether the city has answered. A missing value counts as
   * 0.
   */
  loadedBackendEventCount?: number;
};

const NETWORK_FAILURE = /network|timeout|fetch failed|failed to fetch/i;

/**
 * Search text counts as a category choice unless it is blank after trimming. Date choices are
 * ignored here, and so the caller falls back to 'date_filter_empty'.
 */
function narrowsByCategory({
  searchQuery,
  searchCategory,
  activeFilters: active,
}: HomeEventFilterOptions): boolean {
  const hasChoices =
    active && [active.interests, active.venueTypes, active.languages].some((list) => list.length > 0);
  return Boolean(searchCategory || searchQuery?.trim() || hasChoices);
}

export function resolveDiscoveryFallbackReason(feed: FallbackReasonInput): DiscoveryFallbackReason | null {
  const { usedFetchFallback, recoverySource, exactCityRows, exactCitySourceStatus, exactCityDebugReason } =
    feed;
  // Without a fetch fallback or a recovery, the feed's own fallback is the one thing left to
  // explain, and even that needs no reason once the backend has returned rows for the city.
  if (!usedFetchFallback && !recoverySource) {
    const cityAnswered =
      exactCitySourceStatus === 'backend' && exactCityRows + (feed.loadedBackendEventCount ?? 0) > 0;
    if (!feed.usingDiscoveryFallback || cityAnswered) return null;
  }
  // This precedes the recovery check, so a filter reason is reported even when recoverySource is
  // set.
  if (feed.usingDiscoveryFallback) {
    return narrowsByCategory(feed.filterOptions) ? 'category_filter_empty' : 'date_filter_empty';
  }
  if (recoverySource) {
    // The load error takes precedence over the debug reason. 'Request timeout' gives
    // 'network_failed'; if both are missing, the result is 'backend_query_failed'.
    const failure = feed.recoveryLoadError ?? exactCityDebugReason ?? '';
    return NETWORK_FAILURE.test(failure) ? 'network_failed' : 'backend_query_failed';
  }

  // From here on, usedFetchFallback is true and there is no recovery source, because the other
  // cases have returned.
  if (feed.travelModeDiscoveryActive && exactCityRows === 0) return 'travel_mode_empty';
  if (isDiscoveryFetchError(exactCitySourceStatus, exactCityDebugReason)) return 'backend_query_failed';
  if (exactCityRows > 0) return null;
  return feed.fallbackTier === 'worldwide' ? 'outside_city_fallback' : 'exact_city_empty';
}

/** Whether the reason justifies a banner. The function of the same name in `emptyStates.ts` checks the current list. */
export function shouldShowEventsFallbackBanner(
  reason: DiscoveryFallbackReason | null,
  count: number,
): boolean {
  return reason !== null && (count > 0 || reason === 'travel_mode_empty');
}
