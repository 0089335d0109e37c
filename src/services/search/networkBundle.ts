import { raceTimeout } from '@/core/async/timeout';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { MINUTE_MS } from '@/core/time/durations';
import { isFiniteNumber } from '@/core/values/read';
import type { CuratedList } from '@/domain/curated/curatedList';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveBroadEventOnlySearchCategory } from '@/domain/search/eventSearchTerm';
import { SUFFICIENT_SEARCH_HIT_COUNT } from '@/domain/search/globalSearch';
import { isCategoryPlaceSearchQuery } from '@/domain/search/intents/placeQueries';
import type { SceneSearchIntentKind, SceneSearchTimeFilter } from '@/domain/search/scene/parsedQuery';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { NamedEntitySearchHit, PlaceSearchHit, PlaceSearchQuery } from '@/domain/search/searchHits';

import type { EventSearchQuery, EventSearchResult } from './eventSearch';
import type { RankedDiscoverySearchResult } from './rankedSearch';
import { isDegradedSearchRequestAuth, type SearchRequestAuth } from './requestAuth';

export type GlobalSearchNetworkRequest = {
  query: string;
  cityKey?: string | null;
  cityName?: string | null;
  category?: SearchCategory | null;
  lat?: number | null;
  lng?: number | null;
  localHitCount: number;
  /** The text to search for in events. Null if the backend's events aren't searched. */
  eventQuery: string | null;
  eventTimeFilter: SceneSearchTimeFilter;
  viewerId: string | null;
  intent?: SceneSearchIntentKind | null;
  policyBlocked?: boolean;
  requestAuth?: SearchRequestAuth;
};

export type RankedSearchHits = RankedDiscoverySearchResult;

type TextSearch = { searchTerm: string; limit: number };
export type GlobalSearchProviders = {
  isCancelled: () => boolean;
  searchRanked: (search: PlaceSearchQuery & { limit: number }) => Promise<RankedSearchHits>;
  searchEvents?: (search: EventSearchQuery) => Promise<EventSearchResult>;
  searchCandidates?: (search: PlaceSearchQuery) => Promise<PlaceSearchHit[]>;
  searchScenes?: (search: PlaceSearchQuery) => Promise<NamedEntitySearchHit[]>;
  searchCuratedLists?: (search: TextSearch & { cityKey: string | null }) => Promise<CuratedList[]>;
};

type Enrichment = 'candidate_places' | 'scenes' | 'curated_lists';
type SearchSource = 'ranked_discovery' | 'watch_events' | Enrichment;

export type GlobalSearchNetworkBundle = {
  events: readonly DiscoveryEvent[];
  watchPlaces: PlaceSearchHit[];
  organizers: RankedSearchHits['organizers'];
  artists: RankedSearchHits['artists'];
  candidatePlaces: PlaceSearchHit[];
  scenes: NamedEntitySearchHit[];
  curatedLists: CuratedList[];
  backendSearchUsed: boolean;
  failedSources: SearchSource[];
  /** False if neither places nor events could be searched. */
  primarySucceeded: boolean;
  /** Whether the search of places or events failed. */
  lacksMainSource?: boolean;
  /** Whether more results may arrive. Sources that haven't responded yet are listed in `failedSources`. */
  isIncomplete?: boolean;
  requestAuth?: SearchRequestAuth;
};

export type GlobalSearchNetworkSnapshot = {
  requestKey: string;
  bundle: GlobalSearchNetworkBundle | null;
  failed: boolean;
};

export const SEARCH_PRIMARY_PROVIDER_DEADLINE_MS = 12_000;
export const SEARCH_OPTIONAL_ENRICHMENT_DEADLINE_MS = 1800;

const CACHE_TTL_MS = MINUTE_MS;
const MAX_HITS = 24;
const ASKS_FOR_SCENES = /\b(?:scenes?|escenas?|communit(?:y|ies)|comunidad(?:es)?|grupos?)\b/i;
export const ASKS_FOR_LISTS =
  /\b(?:guides?|roundups?|curated|lists?|listes?|colecci[oó]n(?:es)?|listas?)\b|(?:^|[^\p{L}])gu[ií]as?(?!\p{L})/iu;

const NO_HITS: RankedSearchHits = {
  watchPlaces: [],
  organizers: [],
  artists: [],
  usedRpc: false,
  partial: false,
};
const EMPTY_BUNDLE: GlobalSearchNetworkBundle = {
  events: [],
  watchPlaces: [],
  organizers: [],
  artists: [],
  candidatePlaces: [],
  scenes: [],
  curatedLists: [],
  backendSearchUsed: false,
  failedSources: [],
  primarySucceeded: false,
};

let cached: { key: string; bundle: GlobalSearchNetworkBundle; writtenAt: number } | null = null;

export function clearGlobalSearchQueryCache(): void {
  cached = null;
}
subscribeToAccountChange(clearGlobalSearchQueryCache);

export function invalidateGlobalSearchQueryCache(key: string): void {
  if (cached?.key === key) cached = null;
}

export function buildGlobalSearchQueryCacheKey(request: GlobalSearchNetworkRequest): string {
  const fold = (text: string | null | undefined) => text?.trim().toLowerCase() ?? '';
  const degrees = (value: number | null | undefined) => (isFiniteNumber(value) ? value.toFixed(3) : '');
  return JSON.stringify([
    fold(request.query),
    request.cityKey ?? '',
    fold(request.cityName),
    request.category ?? '',
    degrees(request.lat),
    degrees(request.lng),
    fold(request.eventQuery),
    request.eventTimeFilter,
    request.viewerId ? `user:${request.viewerId}` : 'guest',
    request.localHitCount >= SUFFICIENT_SEARCH_HIT_COUNT ? 'sufficient' : 'thin',
    request.intent ?? '',
    request.policyBlocked ? 'blocked' : '',
  ]);
}

function settle<T>(start: () => Promise<T>, deadlineMs: number): Promise<T | null> {
  const work = Promise.resolve().then(start);
  return raceTimeout(work, deadlineMs, () => null).catch(() => null);
}

type Enrichments = Pick<GlobalSearchNetworkBundle, 'candidatePlaces' | 'scenes' | 'curatedLists'>;

/** Results that arrive later, to complete an incomplete bundle. */
export type LateSearchAnswers = Enrichments &
  Pick<GlobalSearchNetworkBundle, 'failedSources' | 'isIncomplete'>;

/** Returns a function that collects the results within a time limit. Call it again to get the late ones. */
function startEnrichments(
  request: GlobalSearchNetworkRequest,
  providers: GlobalSearchProviders,
  isSufficient: boolean,
): (deadlineMs: number) => Promise<{ found: Enrichments; failed: Enrichment[] }> {
  const { category, policyBlocked } = request;
  const searchTerm = request.query.trim();
  const cityKey = request.cityKey ?? null;
  const { searchCandidates, searchScenes, searchCuratedLists } = providers;
  const isPlaceType = isCategoryPlaceSearchQuery(searchTerm);
  const wantsScenes =
    !isSufficient || ASKS_FOR_SCENES.test(searchTerm) || category === 'vibes' || category === 'live';
  const wantsLists = !category && (!isSufficient || ASKS_FOR_LISTS.test(searchTerm));

  const ask = async <T>(isWanted: boolean, start: (() => Promise<T[]>) | undefined) =>
    isWanted && !isPlaceType && start ? start() : [];
  const candidatePlaces = ask(
    !isSufficient,
    searchCandidates && (() => searchCandidates({ searchTerm, cityKey, limit: 8 })),
  );
  const scenes = ask(
    wantsScenes && !policyBlocked,
    searchScenes && (() => searchScenes({ searchTerm, cityKey, city: request.cityName, limit: 8 })),
  );
  const curatedLists = ask(
    wantsLists && !policyBlocked,
    searchCuratedLists && (() => searchCuratedLists({ searchTerm, cityKey, limit: 6 })),
  );

  return async (deadlineMs) => {
    const failed: Enrichment[] = [];
    const collect = async <T>(source: Enrichment, work: Promise<T[]>) => {
      const hits = await settle(() => work, deadlineMs);
      if (!hits) failed.push(source);
      return hits ?? [];
    };
    const [places, found, lists] = await Promise.all([
      collect('candidate_places', candidatePlaces),
      collect('scenes', scenes),
      collect('curated_lists', curatedLists),
    ]);
    return { found: { candidatePlaces: places, scenes: found, curatedLists: lists }, failed };
  };
}

/** Waits only briefly for scenes, lists and suggested places. Later results are passed to `onLateAnswers`. */
export async function resolveGlobalSearchNetworkBundle(
  request: GlobalSearchNetworkRequest,
  providers: GlobalSearchProviders,
  onLateAnswers?: (answers: LateSearchAnswers) => void,
): Promise<GlobalSearchNetworkBundle | null> {
  const { eventQuery, category, cityKey, cityName, lat, lng, requestAuth, policyBlocked } = request;
  const query = request.query.trim();
  if (!query) return EMPTY_BUNDLE;
  const key = buildGlobalSearchQueryCacheKey(request);
  if (cached?.key === key && Date.now() - cached.writtenAt <= CACHE_TTL_MS) return cached.bundle;

  const isForEvents = !category || category === 'events';
  const hasCity = Boolean(cityKey || cityName);
  // A search such as "events this weekend" needs no request, because the city's events for those days are already
  // loaded.
  if (
    !policyBlocked &&
    !eventQuery &&
    request.intent === 'event_search' &&
    request.eventTimeFilter !== 'none' &&
    isForEvents &&
    hasCity
  )
    return { ...EMPTY_BUNDLE, primarySucceeded: true, requestAuth };

  const { searchEvents, searchRanked } = providers;
  const asksEvents = eventQuery !== null && eventQuery !== '' && searchEvents !== undefined;
  const isMusicOnly =
    asksEvents &&
    isForEvents &&
    hasCity &&
    resolveBroadEventOnlySearchCategory(query, eventQuery) === 'music';
  const scope = { city: cityName, cityKey, lat, lng, limit: MAX_HITS };
  const [ranked, events] = await Promise.all([
    isMusicOnly
      ? NO_HITS
      : settle(() => searchRanked({ searchTerm: query, ...scope }), SEARCH_PRIMARY_PROVIDER_DEADLINE_MS),
    asksEvents
      ? settle(
          () =>
            searchEvents({
              searchTerm: eventQuery,
              originalQuery: query,
              ...scope,
            }),
          SEARCH_PRIMARY_PROVIDER_DEADLINE_MS,
        )
      : null,
  ]);
  if (providers.isCancelled()) return null;

  const hits = ranked ?? NO_HITS;
  const hitCount = hits.watchPlaces.length + hits.organizers.length + hits.artists.length;
  const rankedFailed = ranked === null || ranked.partial;
  const isEventAnswer = events !== null && !events.failed && events.source === 'watch_events';
  const eventsFailed = asksEvents && (!isEventAnswer || events.partial);
  const foundEvents = isEventAnswer ? events.events : [];

  const eventCount = events?.isOnlyClose ? 0 : foundEvents.length;
  const isSufficient = request.localHitCount + hitCount + eventCount >= SUFFICIENT_SEARCH_HIT_COUNT;
  const collect = startEnrichments(request, providers, isSufficient);
  const first = await collect(SEARCH_OPTIONAL_ENRICHMENT_DEADLINE_MS);
  if (providers.isCancelled()) return null;

  const assemble = ({ found, failed }: typeof first): GlobalSearchNetworkBundle => ({
    events: foundEvents,
    watchPlaces: hits.watchPlaces,
    organizers: hits.organizers,
    artists: hits.artists,
    ...found,
    backendSearchUsed: hits.usedRpc,
    failedSources: [
      ...(rankedFailed ? (['ranked_discovery'] as const) : []),
      ...(eventsFailed ? (['watch_events'] as const) : []),
      ...failed,
    ],
    primarySucceeded:
      (!isMusicOnly && (!rankedFailed || hitCount > 0)) ||
      (asksEvents && (!eventsFailed || foundEvents.length > 0)),
    lacksMainSource: rankedFailed || eventsFailed,
    requestAuth,
  });
  const keep = (bundle: GlobalSearchNetworkBundle) => {
    if (bundle.failedSources.length === 0 && !(requestAuth && isDegradedSearchRequestAuth(requestAuth)))
      cached = { key, bundle, writtenAt: Date.now() };
    return bundle;
  };
  if (first.failed.length === 0 || !onLateAnswers) return keep(assemble(first));

  void collect(SEARCH_PRIMARY_PROVIDER_DEADLINE_MS).then((all) => {
    if (providers.isCancelled()) return;
    const { failedSources } = keep(assemble(all));
    onLateAnswers({ ...all.found, failedSources, isIncomplete: false });
  });
  return { ...assemble(first), isIncomplete: true };
}

export function resolveVisibleGlobalSearchNetworkSnapshot(
  snapshot: GlobalSearchNetworkSnapshot | null,
  search: { enabled: boolean; debouncedQuery: string; typedQuery: string; activeKey: string },
): GlobalSearchNetworkSnapshot | null {
  const query = search.debouncedQuery.trim();
  const isCurrent = search.enabled && query !== '' && query === search.typedQuery.trim();
  return isCurrent && snapshot?.requestKey === search.activeKey ? snapshot : null;
}
