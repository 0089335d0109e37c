/*
 * Reads one page of public events for a metro area, a chosen set of cities, or no place at all. A
 * city page comes from a database procedure where that applies and otherwise from a query over
 * event cards. Without a place, the ids are picked first and their full rows are loaded
 * afterwards. Rows from these table reads pass through the same stages before they are returned.
 * If a city's page is empty, events from its curated lists may replace it.
 */
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingSchemaError, isPermissionError } from '@/core/backend/databaseErrors';
import { trimToEmpty } from '@/core/text/trim';
import { readStringList } from '@/core/values/read';
import { resolveDiscoveryCalendarDateBounds } from '@/domain/discovery/calendarBounds';
import { shouldUseGetEventsForCityRpc } from '@/domain/discovery/cityFeedRpc';
import { rankOrderByEventIds } from '@/domain/discovery/dedupeEvents';
import { shouldAttemptCuratedDiscoveryRecovery } from '@/domain/discovery/feed/recoveryRules';
import {
  type DiscoveryFetchResult,
  type DiscoverySurface,
  type EventsTimeMode,
  failedQuery,
  notConfigured,
  withoutEvents,
} from '@/domain/discovery/fetchResult';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { fetchCuratedListEventIdsByCity } from '@/services/curated/cityEventIds';

import { fetchEventsViaGetEventsForCityRpc } from './cityProcedure';
import { applyCalendarBounds, applyMainFeedTemporalQuery, selectListedEventCards } from './eventCardQueries';
import { fetchPublicWatchEventsByIdsForDiscovery, hydrateWatchEventRowsByIds } from './eventsByIds';
import { runEventRowStages } from './rowStages';

export type DiscoveryEventsQuery = {
  surface?: DiscoverySurface;
  cityKey?: string | null;
  city?: string | null;
  /** The cities to read, if not the whole metro area. */
  exactCityKeys?: readonly string[];
  timeMode?: EventsTimeMode;
  limit: number;
  offset?: number;
  startDate?: string | null;
  endDate?: string | null;
};

/**
 * The query with its defaults filled in, so that the later steps needn't handle a missing surface
 * or offset.
 */
type Page = DiscoveryEventsQuery & { surface: DiscoverySurface; offset: number };

/**
 * Builds the query without sending it, so callers can still add their filter on the city key. Both
 * ends of the range are included: offset 100 and limit 50 ask for rows 100 to 149, hence the -1.
 */
function selectPage(client: BackendClient, page: Page, columns?: string) {
  const timely = applyMainFeedTemporalQuery(
    selectListedEventCards(client, columns),
    page.surface,
    page.timeMode,
  );
  const dated = applyCalendarBounds(timely, resolveDiscoveryCalendarDateBounds(page.startDate, page.endDate));
  // On this surface an event qualifies by its flag or by a linked match; either one is enough.
  const relevant =
    page.surface === 'world_cup_mode' ? dated.or('is_world_cup_event.is.true,match_id.not.is.null') : dated;
  return relevant.range(page.offset, page.offset + page.limit - 1);
}

/**
 * Keeps two kinds of failure apart: null means that the cards can't be read at all, for lack of
 * permission or schema, and 'unavailable' stands for any other error. An empty array is a
 * successful read without events.
 */
async function fetchUnscopedPublicCandidateIds(
  client: BackendClient,
  page: Page,
): Promise<string[] | 'unavailable' | null> {
  const { data, error } = await selectPage(client, page, 'id').not('city_key', 'is', null);
  if (!error) return readStringList(data.map(({ id }) => id));
  return isPermissionError(error) || isMissingSchemaError(error) ? null : 'unavailable';
}

async function fetchUnscopedPage(client: BackendClient, page: Page): Promise<DiscoveryFetchResult> {
  const ids = await fetchUnscopedPublicCandidateIds(client, page);
  if (ids === null) return withoutEvents('unavailable', 'public_event_cards_unavailable');
  if (ids === 'unavailable') return withoutEvents('unavailable', 'candidate_query_failed');

  const { rows, error } = await hydrateWatchEventRowsByIds(client, ids);
  if (error) return failedQuery(error);
  const result = await runEventRowStages(rows, page);
  // The ids carry the order of the page. Rows loaded by id needn't arrive in that order, so it is
  // restored after the stages.
  return { ...result, events: rankOrderByEventIds(result.events, ids) };
}

async function fetchCityPage(
  client: BackendClient,
  page: Page,
  backendCityKey: string,
  cityKeys: readonly string[],
): Promise<DiscoveryFetchResult> {
  if (shouldUseGetEventsForCityRpc({ backendCityKey, surface: page.surface })) {
    const result = await fetchEventsViaGetEventsForCityRpc({
      ...page,
      dates: resolveDiscoveryCalendarDateBounds(page.startDate, page.endDate),
      backendCityKey,
      metroCityKeys: cityKeys,
    });
    // A missing result means that the procedure gave no answer, and the table query below takes
    // over. A result without events is an answer and is returned.
    if (result) return result;
  }

  const { data, error } = await selectPage(client, page).in('city_key', cityKeys);
  return error ? failedQuery(error) : runEventRowStages(data, page);
}

/**
 * Returns null if no event is left, so that a caller can keep what it already has. The city and
 * the time mode go along with the ids, because a curated list can name events that don't belong in
 * this city's feed.
 */
export async function fetchCuratedCityEvents(
  query: Pick<DiscoveryEventsQuery, 'cityKey' | 'city' | 'timeMode'>,
): Promise<DiscoveryFetchResult | null> {
  const eventIds = await fetchCuratedListEventIdsByCity(trimToEmpty(query.cityKey));
  const curated = await fetchPublicWatchEventsByIdsForDiscovery({ ...query, eventIds });
  return curated.events.length > 0 ? curated : null;
}

/**
 * Keeps the original result, with its status and reason, both when the rules advise against a
 * recovery and when the curated lists yield nothing. The result is spread after the page, so its
 * fields win where names coincide.
 */
async function recoverEmptyCityDiscoveryFromCuratedLists(result: DiscoveryFetchResult, page: Page) {
  const shouldAttempt = shouldAttemptCuratedDiscoveryRecovery({
    ...page,
    ...result,
    eventCount: result.events.length,
  });
  return (shouldAttempt && (await fetchCuratedCityEvents(page))) || result;
}

export async function fetchPublicWatchEventsForDiscovery(
  query: DiscoveryEventsQuery,
): Promise<DiscoveryFetchResult> {
  const client = getSupabaseSafe();
  if (!client) return notConfigured();

  const page: Page = { ...query, surface: query.surface ?? 'events', offset: query.offset ?? 0 };
  const scope = resolveDiscoveryLocationScope({ cityKey: query.cityKey, cityName: query.city });
  // The exact keys replace those of the metro area if there is at least one. An empty array counts
  // as not given.
  const cityKeys = query.exactCityKeys?.length ? query.exactCityKeys : scope.queryCityKeys;
  const [firstKey] = cityKeys;

  if (firstKey === undefined) {
    // Return no events for an unknown city, instead of events from the whole world.
    const namesCity = Boolean(query.cityKey?.trim() || query.city?.trim());
    // Text made up of spaces doesn't name a city, so it leads to the unscoped page like a missing
    // key.
    return namesCity ? runEventRowStages([], page) : fetchUnscopedPage(client, page);
  }
  // The backend key comes from the resolved scope even if exact keys were given. The first key is
  // used if the scope has none.
  const result = await fetchCityPage(client, page, scope.backendCityKey ?? firstKey, cityKeys);
  return recoverEmptyCityDiscoveryFromCuratedLists(result, page);
}
