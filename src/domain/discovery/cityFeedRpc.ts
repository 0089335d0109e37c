/*
 * Decides when the city feed comes from a procedure, builds the arguments for the call with one
 * city key or several, and sorts its failures into kinds. Both argument builders share the same
 * paging defaults, so a page means the same in either call.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';

import type { CalendarDateBounds } from './calendarBounds';
import type { EventsTimeMode } from './fetchResult';

export type CityFeedRpcErrorKind = 'missing' | 'transient' | 'other';

type FeedPage = {
  timeMode?: EventsTimeMode;
  timezone?: string | null;
  limit: number;
  offset?: number;
  worldCupOnly?: boolean;
  /** The dates of a trip. */
  dates?: CalendarDateBounds | null;
};

const MAIN_FEED_SURFACES = ['events', 'around_me', 'world_cup_mode'] as const;
/**
 * Matches whole codes only. The second group takes five-character database codes by their first
 * two characters: 57014 fits as 57 plus 014, while 42883 doesn't.
 */
const TRANSIENT_CODE = /^(?:PGRST00[0-3]|PGRSTX00|(?:08|53|57|58|XX)[0-9A-Z]{3})$/;
const TRANSIENT_MESSAGE =
  /statement timeout|canceling statement|connection (?:refused|timed out|timeout)|database system is starting up|warp server error|thread killed by timeout manager|gateway timeout|bad gateway|service unavailable|failed to fetch|fetch failed|load failed|network request failed/i;

export function isMainFeedSurface(surface: string | undefined): boolean {
  return isOneOf(surface, MAIN_FEED_SURFACES);
}

export function shouldUseGetEventsForCityRpc(query: {
  backendCityKey?: string | null;
  surface?: string;
}): boolean {
  return trimToNull(query.backendCityKey) !== null && isMainFeedSurface(query.surface);
}

function buildPageArgs(page: FeedPage) {
  return {
    p_time_mode: page.timeMode ?? 'all',
    p_timezone: page.timezone ?? null,
    p_limit: page.limit,
    p_offset: page.offset ?? 0,
    p_world_cup_only: page.worldCupOnly ?? false,
    ...(page.dates && { p_from: page.dates.fromIso, p_to: page.dates.toIso }),
  };
}

export function buildGetEventsForCityRpcArgs(page: FeedPage & { cityKey: string }) {
  return { p_city_key: page.cityKey, ...buildPageArgs(page) };
}

export function buildGetEventsForCityKeysRpcArgs(page: FeedPage & { cityKeys: readonly string[] }) {
  // Keys are trimmed and empty ones dropped before duplicates are removed, so "miami" and " miami
  // " are sent as one key.
  return { p_city_keys: unique(page.cityKeys.map(trimToNull).filter(isPresent)), ...buildPageArgs(page) };
}

/**
 * Classifies a failed feed request. After most failures, the caller reads the tables instead. After a transient
 * failure, it doesn't, because more reads would add to the load that caused the failure.
 */
export function classifyGetEventsForCityRpcError(error: {
  code?: string | null;
  message?: string | null;
  status?: number;
}): CityFeedRpcErrorKind {
  // Missing codes and messages become empty text, which matches none of the patterns below and
  // ends as "other" unless the status is a server failure.
  const code = error.code ?? '';
  const message = error.message ?? '';
  const saysMissing =
    /could not find the function/i.test(message) || (code === '42883' && /does not exist/i.test(message));
  // Tested before the transient rules, so a missing procedure reported with a 5xx status is still
  // "missing". The message must name the feed procedure, because 42883 can also come from a
  // different function that is called inside it.
  if (code === 'PGRST202' || (saysMissing && /get_events_for_city/i.test(message))) return 'missing';

  // Any status from 500 to 599 gives 5, for example 503 / 100 rounded down. No status gives 0.
  const isServerFailure = Math.floor((error.status ?? 0) / 100) === 5;
  return isServerFailure || TRANSIENT_CODE.test(code) || TRANSIENT_MESSAGE.test(message)
    ? 'transient'
    : 'other';
}
