/*
 * Describes an events feed that has finished loading but shows nothing, as an error record plus a
 * signature. It first rules out feeds that are still loading or were emptied by the user's own
 * filters, then separates failed fetches from true emptiness. The failure text sets the timeout
 * kind, and both together set the code and severity.
 */
import type { RuntimeError } from '@/core/telemetry/runtimeError';

import { isDiscoveryFetchError } from '../fetchResult';
import type { EventsPipelineDiagnostics } from './pipelineDiagnostics';

type FeedProgress = {
  fetchEnabled: boolean;
  displayCount: number;
  isLoading: boolean;
  hasLoadedInitialData: boolean;
};

export type EmptyFeedInput = FeedProgress & {
  eventCount: number;
  loadError: string | null;
  diagnostics: EventsPipelineDiagnostics | null;
  cityKey: string | null;
  cityName: string | null;
  backendCityKey: string | null;
  discoveryQueryMode: 'geo' | 'city';
  hasCoordinates: boolean;
  travelModeActive: boolean;
  isAuthenticated: boolean;
  clientFilters?: { filteredCount: number; hiddenByFilters: boolean; [filter: string]: unknown };
};

/**
 * The first match wins, so a text that has both "statement timeout" and 57014 is a database
 * timeout. The digit guards keep 57014 from matching inside a longer number such as 157014.
 */
const TIMEOUT_KINDS = [
  ['database', /statement[ _]timeout/i],
  ['query_cancelled', /(?:^|\D)57014(?!\d)/],
  ['client_deadline', /discovery_(?:load_)?timeout/i],
] as const;
const NETWORK_FAILURE = /network|connection|fetch failed|offline/i;

/**
 * A count of zero means nothing before the first load ends, so both loading flags are checked.
 */
export function isSettledEmptyEventsFeed(feed: FeedProgress): boolean {
  return feed.fetchEnabled && feed.displayCount === 0 && !feed.isLoading && feed.hasLoadedInitialData;
}

/**
 * Follows the events through the pipeline and names the first step that explains the empty screen.
 * A failed fetch must come first, because it also leaves zero events.
 */
function findEmptyStage({ eventCount, clientFilters }: EmptyFeedInput, fetchFailed: boolean): string {
  if (fetchFailed) return 'fetch_failed';
  if (eventCount === 0) return 'no_hook_events';
  if (clientFilters?.hiddenByFilters) return 'intentional_client_filters';
  return clientFilters?.filteredCount === 0 ? 'client_filtered_to_zero' : 'rendered_zero_after_filtering';
}

/**
 * A null text means that no fetch failed, which is only information. The other timeout kinds pass
 * through the network test like any other failure.
 */
function classify(
  failureText: string | null,
  timeoutKind: string | null,
): Pick<RuntimeError, 'code' | 'severity'> {
  if (failureText === null) return { code: 'DATA_NOT_FOUND', severity: 'info' };
  if (timeoutKind === 'database') return { code: 'DATABASE_TIMEOUT', severity: 'error' };
  return {
    code: NETWORK_FAILURE.test(failureText) ? 'NETWORK_ERROR' : 'SUPABASE_ERROR',
    severity: 'warning',
  };
}

/**
 * Equal feed states give equal text, so a caller can recognize a repeat. The display count is left
 * out because it is 0 whenever this runs.
 */
function buildSignature(feed: EmptyFeedInput): string {
  const record = feed.diagnostics;
  return [
    feed.backendCityKey ?? feed.cityKey ?? 'no_city',
    feed.discoveryQueryMode,
    feed.eventCount,
    record?.sourceStatus ?? 'no_pipeline',
    record?.debugReason ?? 'no_reason',
    record?.geoPlaceSource ?? 'no_geo_place_source',
    record?.backendRows ?? 'null',
    feed.loadError ?? 'no_error',
    feed.clientFilters ? JSON.stringify(feed.clientFilters) : 'no_filter_context',
  ].join('|');
}

export function buildEventsFeedEmptyDiagnostic(
  feed: EmptyFeedInput,
): { signature: string; envelope: RuntimeError } | null {
  const { diagnostics: record, eventCount, loadError, clientFilters } = feed;
  if (!isSettledEmptyEventsFeed(feed)) return null;

  // An error can show up in the load, in the pipeline record or only in its status, so all three
  // are checked.
  const hasError =
    Boolean(loadError || record?.error) || isDiscoveryFetchError(record?.sourceStatus, record?.debugReason);
  // Events did load and the filters hid them, so there is nothing to report. With an error, the
  // report goes ahead.
  if (!hasError && eventCount > 0 && clientFilters?.hiddenByFilters) return null;

  // If events arrived despite an error, the fetch doesn't count as failed. With 12 events loaded
  // and none shown, the code is "DATA_NOT_FOUND", and the error text remains in the details.
  const fetchFailed = hasError && eventCount === 0;
  const failureText = fetchFailed
    ? [loadError, record?.error, record?.debugReason].filter(Boolean).join(' ')
    : null;
  // Without a failure the empty text matches no pattern, so the kind is null.
  const timeoutKind = TIMEOUT_KINDS.find(([, pattern]) => pattern.test(failureText ?? ''))?.[0] ?? null;
  // The pipeline's own city key is set to undefined, which JSON.stringify leaves out, so the
  // message carries only the feed's key.
  const details = {
    eventCount,
    displayCount: feed.displayCount,
    cityKey: feed.cityKey,
    cityName: feed.cityName,
    backendCityKey: feed.backendCityKey,
    queryMode: feed.discoveryQueryMode,
    hasCoordinates: feed.hasCoordinates,
    travelModeActive: feed.travelModeActive,
    auth: feed.isAuthenticated ? 'authenticated' : 'guest',
    loadError,
    failureKind: fetchFailed ? 'fetch_failed' : 'none',
    timeoutKind,
    emptyStage: findEmptyStage(feed, fetchFailed),
    clientFilters: clientFilters ?? null,
    geoPlaceSource: record?.geoPlaceSource ?? null,
    pipeline: record && { ...record, cityKey: undefined },
  };

  return {
    signature: buildSignature(feed),
    envelope: {
      ...classify(failureText, timeoutKind),
      message: `events_feed_empty ${JSON.stringify(details)}`,
      userMessage: '',
      recoverable: true,
      context: { feature: 'events', surface: 'events_feed', source: 'events_feed_empty_diagnostic' },
    },
  };
}
