/*
 * Decides which single state a tab shows while its data loads, refreshes or fails, and derives the
 * screen's flags from it. A tab with results and a tab without them follow separate rules. The
 * flags are comparisons with the chosen state, so at most one of them is true. The error kind is
 * worked out apart from the state, so it can be set even when the tab is shown as merely empty.
 */
import { trimToNull } from '@/core/text/trim';

import type { PulseTabKey } from '../pulseTabs';

export type PulseLoadErrorKind = 'timeout' | 'offline' | 'auth' | 'server' | 'unknown';

type Presentation =
  | 'INITIAL_LOADING'
  | 'REFRESHING'
  | 'SUCCESS_WITH_DATA'
  | 'SUCCESS_EMPTY'
  | 'STALE_WITH_DATA'
  | 'ERROR_WITH_CACHE'
  | 'ERROR_NO_DATA';

export type PulseTabPresentation = {
  presentation: Presentation;
  showInitialSkeleton: boolean;
  showBlockingError: boolean;
  showQuietEmpty: boolean;
  showStaleNotice: boolean;
  errorKind: PulseLoadErrorKind | null;
};

export type PulseLoadState = {
  tab: PulseTabKey;
  tabHasResults: boolean;
  error: string | null;
  secondaryError: string | null;
  isLoading: boolean;
  isRefreshing: boolean;
  hasLoadedInitialData: boolean;
  isStaleFallback: boolean;
  hasSettledInitialSources: boolean;
  skeletonTimedOut: boolean;
};

/** The first matching pattern wins. */
const ERROR_PATTERNS: [PulseLoadErrorKind, RegExp][] = [
  ['timeout', /timeout|timed out|57014/i],
  ['offline', /network request failed|failed to fetch|offline|net::err|internet/i],
  ['auth', /jwt|unauthori[sz]ed|forbidden|\b40[13]\b|42501/i],
  ['server', /query_error|rpc|unavailable|statement|\b5\d\d\b|pgrst|failed/i],
];

/**
 * The order of the patterns matters: "Failed to fetch" also fits the server pattern through
 * "failed", but it is found as offline first. A blank text gives null, and a text that fits no
 * pattern gives 'unknown'.
 */
export function classifyPulseLoadError(error: string | null | undefined): PulseLoadErrorKind | null {
  const text = trimToNull(error);
  if (!text) return null;
  return ERROR_PATTERNS.find(([, pattern]) => pattern.test(text))?.[0] ?? 'unknown';
}

/**
 * An empty 'live_now' tab isn't blocked by the main error, only by the secondary one or a timeout.
 */
export const pulseTabDependsOnCityEvents = (tab: PulseTabKey) => tab !== 'live_now';

function presentResults(state: PulseLoadState): Presentation {
  // An error is checked before a refresh, so the notice stays visible while a retry runs.
  if (state.error || state.secondaryError) return 'ERROR_WITH_CACHE';
  // A load after the first one counts as a refresh, and it hides the stale state until it ends.
  if (state.isRefreshing || (state.isLoading && state.hasLoadedInitialData)) return 'REFRESHING';
  return state.isStaleFallback ? 'STALE_WITH_DATA' : 'SUCCESS_WITH_DATA';
}

function presentNothing(state: PulseLoadState, hasTimedOut: boolean): Presentation {
  if (hasTimedOut || state.secondaryError || (state.error && pulseTabDependsOnCityEvents(state.tab)))
    return 'ERROR_NO_DATA';
  return state.hasSettledInitialSources ? 'SUCCESS_EMPTY' : 'INITIAL_LOADING';
}

export function resolvePulseTabPresentation(state: PulseLoadState): PulseTabPresentation {
  // The timeout counts only while the first sources are still open. Once they have settled, an
  // empty tab is really empty.
  const hasTimedOut = state.skeletonTimedOut && !state.hasSettledInitialSources;
  const presentation = state.tabHasResults ? presentResults(state) : presentNothing(state, hasTimedOut);

  return {
    presentation,
    showInitialSkeleton: presentation === 'INITIAL_LOADING',
    showBlockingError: presentation === 'ERROR_NO_DATA',
    showQuietEmpty: presentation === 'SUCCESS_EMPTY',
    showStaleNotice: presentation === 'ERROR_WITH_CACHE' || presentation === 'STALE_WITH_DATA',
    errorKind:
      classifyPulseLoadError(state.error ?? state.secondaryError) ?? (hasTimedOut ? 'timeout' : null),
  };
}
