import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { anyColumnContains } from '@/core/backend/filters';
import { trimToEmpty } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import { rankOrderByEventIds } from '@/domain/discovery/dedupeEvents';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { listOtherWordings } from '@/domain/search/eventSearchTerm';
import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';
import { resolveSceneSearchWindow } from '@/domain/search/scene/sceneTimeWindow';
import {
  buildSearchPublicDiscoveryRpcArgs,
  isNonAdmissionSearchProduct,
  parseSearchPublicDiscoveryRpcRows,
} from '@/domain/search/sceneSearchRpc';
import type { PlaceSearchQuery } from '@/domain/search/searchHits';
import { normalizeSearchText } from '@/domain/search/searchText';
import {
  applyCityKeys,
  applyMainFeedTemporalQuery,
  selectListedEventCards,
} from '@/services/discovery/events/eventCardQueries';
import { hydrateWatchEventRowsByIds } from '@/services/discovery/events/eventsByIds';
import { runEventRowStages } from '@/services/discovery/events/rowStages';

export type EventSearchQuery = PlaceSearchQuery & {
  limit: number;
  /** The text as typed, which may name a time. Also the search term if `searchTerm` is empty. */
  originalQuery?: string;
};

export type EventSearchResult = {
  events: DiscoveryEvent[];
  source: 'watch_events' | 'client_only';
  failed: boolean;
  partial: boolean;
  /** True if the returned events only have the subject of the query, because no event matches the whole query. */
  isOnlyClose?: boolean;
};

const TEXT_COLUMNS = ['title', 'source_name', 'venue_name', 'city_name', 'event_category'];
const TAG_COLUMNS = ['vibe_tags', 'feature_tags', 'audience_tags'];
const FAILED: EventSearchResult = { events: [], source: 'watch_events', failed: true, partial: false };

const found = (events: DiscoveryEvent[], partial = false): EventSearchResult => ({
  ...FAILED,
  events,
  failed: false,
  partial,
});

export function buildWatchEventsTextSearchOrFilter(searchTerm: string): string {
  const term = searchTerm.trim();
  const token = term.toLowerCase().replace(/[^a-z0-9_]+/g, '_');
  const tagConditions = token ? TAG_COLUMNS.map((column) => `${column}.ov.{${token}}`) : [];
  return [anyColumnContains(TEXT_COLUMNS, term), ...tagConditions].join(',');
}

export async function mapHydratedWatchEventSearchRows(
  rows: readonly WatchEventRow[],
  { preserveRank = false } = {},
): Promise<DiscoveryEvent[]> {
  const admitting = rows.filter((row) => !isNonAdmissionSearchProduct(row));
  const { events } = await runEventRowStages(admitting, { limit: rows.length });
  return preserveRank ? rankOrderByEventIds(events, readStringList(rows.map(({ id }) => id))) : events;
}

async function searchEventTable(
  client: BackendClient,
  search: { query: string; cityKeys: string[]; limit: number },
) {
  const upcoming = applyMainFeedTemporalQuery(selectListedEventCards(client), 'events');
  const { data, error } = await applyCityKeys(upcoming, search.cityKeys)
    .or(buildWatchEventsTextSearchOrFilter(search.query))
    .limit(search.limit);
  return error ? FAILED : found(await mapHydratedWatchEventSearchRows(data));
}

export async function searchWatchEventsByQuery(query: EventSearchQuery): Promise<EventSearchResult> {
  const client = getSupabaseSafe();
  if (!client) return { ...found([]), source: 'client_only' };

  const originalQuery = trimToEmpty(query.originalQuery);
  const parsed = parseSceneSearchQuery(originalQuery);
  const search = {
    query: query.searchTerm.trim() || originalQuery,
    cityKeys: resolveDiscoveryLocationScope({ cityKey: query.cityKey, cityName: query.city }).queryCityKeys,
    window: resolveSceneSearchWindow(parsed, query.cityKey),
    limit: query.limit,
  };
  if (!search.query) return found([]);

  const ask = (asked: typeof search) => client.rpc('search_scene', buildSearchPublicDiscoveryRpcArgs(asked));
  const wordings = listOtherWordings(parsed, search.query);
  // Also search for the typed text on any date. An event's name may contain words for a time, such as "Tomorrow Never
  // Rains".
  const typed = normalizeSearchText(originalQuery) || search.query;
  const first = await Promise.all([
    ask(search),
    ...wordings.map((wording) => ask({ ...search, query: wording })),
    ...(search.window || typed !== search.query ? [ask({ ...search, query: typed, window: null })] : []),
  ]);
  const { error } = first[0];
  if (error) return isMissingProcedureError(error) ? searchEventTable(client, search) : FAILED;

  // If there is no "neapolitan pizza" and no "pizza tonight", find any pizza on any day.
  const isOnlyClose = !parsed.policyBlocked && first.every(({ data }) => data?.length === 0);
  const subjects = isOnlyClose ? listOtherWordings({ ...parsed, residualText: '' }, typed) : [];
  const close = await Promise.all(subjects.map((query) => ask({ ...search, query, window: null })));

  const answers = [...first, ...close];
  const rows = uniqueBy(
    answers.flatMap(({ data }) => data ?? []),
    ({ id }) => id,
  );
  const ids = parseSearchPublicDiscoveryRpcRows(rows).map(({ eventId }) => eventId);
  const isIncomplete = answers.some(({ data }) => !data) || ids.length < rows.length;
  const hydration = await hydrateWatchEventRowsByIds(client, ids);
  if (hydration.error) return FAILED;
  const events = rankOrderByEventIds(await mapHydratedWatchEventSearchRows(hydration.rows), ids);
  return { ...found(events, isIncomplete), isOnlyClose };
}
