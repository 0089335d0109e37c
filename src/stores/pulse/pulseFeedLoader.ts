/*
 * Loads a city's feed into a store of its own: the event cards through `loadCards`, and the other
 * lists side by side through `loadSections`. `load` starts both and makes itself the latest load;
 * answers of a replaced load are ignored rather than aborted. Screens read the store, while
 * `refresh` and `update` repeat the latest request. Cards also go to the shared card cache, where
 * an event's page can find them.
 */
import { createStore } from 'zustand';

import { getOrFetch, setCached } from '@/core/cache/appDataCache';
import { buildPulseSectionCacheKey, CACHE_TTL } from '@/core/cache/cacheKeys';
import { currentTime } from '@/core/time/clock';
import type { PulseCard } from '@/domain/pulse/cards/pulseCard';
import {
  failedRead,
  isPulseFetchError,
  isPulseStaleEventCardsResult,
  type PulseReadResult,
  type PulseSourceStatus,
} from '@/domain/pulse/readResult';
import { recountPulseCards } from '@/services/events/counts/rowSocialCounts';
import { fetchPulseEventCards } from '@/services/pulse/cards/cardReads';
import type { CityCardsOptions } from '@/services/pulse/cards/cityCards';
import {
  PULSE_SECTION_READS,
  type PulseSectionAnswer,
  type PulseSectionLists,
  type PulseSectionsRequest,
} from '@/services/pulse/feedSections';

import { setBackendPulseEventCardsCache } from './pulseCardCache';

type Cards = PulseReadResult<PulseCard>;

export type PulseFeedRequest = Omit<PulseSectionsRequest, 'forceRefresh'> & {
  scope: string;
  /** Identifies the city and the account. */
  audience: string;
  area: Pick<CityCardsOptions, 'location' | 'travelDateWindow' | 'queryMode' | 'lat' | 'lng' | 'bbox'>;
};

/**
 * The object itself is the token: a load is current as long as `latest` points to it.
 */
interface Load {
  request: PulseFeedRequest;
  isUnderWay: boolean;
  /** The backend changed during this load, so load again afterwards. */
  isOutdated: boolean;
}

export type PulseFeedState = PulseSectionLists & {
  audience: string | null;
  /**
   * The scope that `cards` belong to, so that a failed read can keep them only where they fit.
   */
  cardsScope: string | null;
  cards: PulseCard[];
  sourceStatus: PulseSourceStatus;
  isStaleFallback: boolean;
  error: string | null;
  sectionErrors: Record<string, string | null>;
  loadedAt: number;
  isLoading: boolean;
  isRefreshing: boolean;
  /**
   * True once cards have been applied, even after a failed read. `hasSettledInitialSources` also
   * waits for every section.
   */
  hasLoadedInitialData: boolean;
  hasSettledInitialSources: boolean;
};

/**
 * `isLoading` starts as true, so a feed that hasn't been requested yet doesn't look like a city
 * without events.
 */
export const EMPTY_PULSE_FEED: PulseFeedState = {
  audience: null,
  cardsScope: null,
  cards: [],
  sourceStatus: 'empty',
  isStaleFallback: false,
  error: null,
  sectionErrors: {},
  loadedAt: 0,
  isLoading: true,
  isRefreshing: false,
  hasLoadedInitialData: false,
  hasSettledInitialSources: false,
  liveSessions: [],
  liveFreshness: 'fresh',
  highlightClips: [],
  userMediaClips: [],
  externalSocialSignals: [],
  curatedListEventIds: [],
  socialSignalsFailed: false,
  activities: [],
  posts: [],
};

const CARDS_FAILED = 'pulse_events_fetch_failed';

const reasonOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

function buildPulseFeedCacheKey(cityKey: string, scope: string): string {
  return buildPulseSectionCacheKey('feed', cityKey, `all-tabs:${scope}`);
}

/**
 * An empty answer isn't cached even if the backend gave it, so the next load asks again.
 */
function isWorthCaching({ sourceStatus, items, debugReason }: Cards): boolean {
  return sourceStatus === 'backend' && items.length > 0 && !isPulseStaleEventCardsResult(debugReason);
}

/** Uses an incomplete response only for lists that are still empty. */
function fillGaps(held: PulseSectionLists, lists: Partial<PulseSectionLists>): Partial<PulseSectionLists> {
  // With 3 posts held and no activities, a response of no posts and 2 activities keeps the 3 posts
  // and takes the 2 activities. The check by name leaves out held arrays that the response doesn't
  // mention, such as `cards`.
  const filled = Object.entries(held).filter(([, list]) => Array.isArray(list) && list.length > 0);
  return { ...lists, ...Object.fromEntries(filled.filter(([name]) => name in lists)) };
}

export function createPulseFeedLoader() {
  const store = createStore<PulseFeedState>()(() => EMPTY_PULSE_FEED);
  let latest: Load | null = null;
  // True from the start of a refresh until a refresh succeeds, or until the city or account changes. Meanwhile, other
  // loads must not use the cache.
  let isRefreshOwed = false;

  // A failed read keeps the cards on screen if they belong to the same scope. For another scope it
  // takes the result's own items, so one city's cards never appear under another. Either way
  // loading ends, and the error tells the two outcomes apart.
  function applyEssentialEventCards(scope: string, { items, sourceStatus, debugReason }: Cards): void {
    const held = store.getState();
    const hasFailed = isPulseFetchError(sourceStatus, debugReason);
    const cards = hasFailed && held.cardsScope === scope ? held.cards : items;
    // Filled before the store, so that subscribers told of the new cards already find them in the
    // cache.
    setBackendPulseEventCardsCache(cards);
    store.setState({
      cards,
      cardsScope: scope,
      sourceStatus: hasFailed ? 'fallback' : sourceStatus,
      isStaleFallback: isPulseStaleEventCardsResult(debugReason),
      error: hasFailed ? (debugReason ?? CARDS_FAILED) : null,
      loadedAt: currentTime(),
      isLoading: false,
      hasLoadedInitialData: true,
    });
  }

  async function loadCards(
    { scope, area, cityKey, cityName, userId }: PulseFeedRequest,
    forceRefresh: boolean,
    isCurrent: () => boolean,
  ) {
    const key = buildPulseFeedCacheKey(cityKey, scope);
    // Check the scope, not the load, because a later load of the same scope may share this read.
    const applyFresh = (fresh: Cards) => {
      if (latest?.request.scope !== scope) return;
      if (isWorthCaching(fresh)) setCached(key, fresh, CACHE_TTL.pulse);
      applyEssentialEventCards(scope, fresh);
    };
    const read = () =>
      fetchPulseEventCards({
        ...area,
        cityKey,
        city: cityName,
        userId: userId ?? undefined,
        forceRefresh,
        onBackgroundRefresh: applyFresh,
        onFreshAfterStaleFallback: applyFresh,
      });

    const result = await getOrFetch(key, read, {
      ttlMs: CACHE_TTL.pulse,
      forceRefresh,
      shouldCache: isWorthCaching,
      onBackgroundRefresh: applyFresh,
    }).then(
      ({ data }) => data,
      (error: unknown) => failedRead(reasonOf(error)),
    );
    if (!isCurrent()) return;
    // A new scope shows its cards at once, before the recount below. If the scope is already on
    // screen, the cards wait for their new counts, so that older numbers don't flash up.
    if (forceRefresh || store.getState().cardsScope !== scope) applyEssentialEventCards(scope, result);
    if (forceRefresh) return;

    // The cards may come from a shared cache, with outdated counts. So count again.
    const { cards } = store.getState();
    const items = await recountPulseCards(result.items);
    // Compared by identity: a background answer that arrived during the recount has put another
    // array in the store, and the recounted cards are then the older ones.
    const hasFresher = store.getState().cards !== cards;
    if (isCurrent() && !hasFresher) applyEssentialEventCards(scope, { ...result, items });
  }

  // Each section settles by itself, so a slow or failing one doesn't hold back the others. A
  // failed read is recorded under the section's name instead of rejecting, which lets `load` wait
  // for all of them.
  function loadSections(request: PulseSectionsRequest, isCurrent: () => boolean): Promise<void>[] {
    return Object.entries(PULSE_SECTION_READS).map(async ([name, read]) => {
      const settle = (lists: Partial<PulseSectionLists>, error: string | null) => {
        if (isCurrent())
          store.setState((held) => ({
            ...(error ? fillGaps(held, lists) : lists),
            sectionErrors: { ...held.sectionErrors, [name]: error },
            loadedAt: currentTime(),
          }));
      };
      try {
        // A section can report a failure and still deliver some lists; these then only fill gaps.
        const { failure = null, ...lists }: PulseSectionAnswer = await read(request);
        settle(lists, failure);
      } catch (error) {
        settle({}, reasonOf(error));
      }
    });
  }

  async function load(request: PulseFeedRequest, isRefresh = false): Promise<void> {
    const current: Load = { request, isUnderWay: true, isOutdated: false };
    const isCurrent = () => latest === current;
    latest = current;

    const { audience } = request;
    const isSameAudience = store.getState().audience === audience;
    // Another city or account starts from the empty feed, so the previous one's lists are never
    // shown under it.
    const held = isSameAudience ? store.getState() : EMPTY_PULSE_FEED;
    // If a load replaces a running refresh, `isRefreshOwed` is still true, so the load bypasses
    // the cache as well. A change of audience clears the debt. The audience must be compared
    // before the store is given the new one.
    const forceRefresh = isRefresh || (isSameAudience && isRefreshOwed);
    isRefreshOwed = forceRefresh;
    store.setState({ ...held, audience, isLoading: true, isRefreshing: isRefresh || held.isRefreshing });

    await Promise.all([
      loadCards(request, forceRefresh, isCurrent),
      ...loadSections({ ...request, forceRefresh }, isCurrent),
    ]);
    current.isUnderWay = false;
    if (!isCurrent()) return;

    const { isStaleFallback, error } = store.getState();
    // A refresh that ended in stale cards or an error stays owed, so the next load bypasses the
    // cache again.
    isRefreshOwed &&= isStaleFallback || error !== null;
    store.setState({ isRefreshing: false, hasSettledInitialSources: true });
    // However many changes arrived during this load, one further load covers them.
    if (current.isOutdated) void load(request);
  }

  /**
   * Loads again after a change on the backend or a failed load. Waits for a load in progress: restarting it at each
   * change would mean that no load ever finishes in a busy city on a slow network.
   */
  function update(): void {
    if (latest?.isUnderWay) latest.isOutdated = true;
    else if (latest) void load(latest.request);
  }

  return {
    store,
    load,
    // Does nothing before the first load or after `cancel`, as there is no request to repeat.
    refresh: async () => {
      if (latest) await load(latest.request, true);
    },
    update,
    cancel() {
      // Running loads stop being current, and late background answers no longer find a matching
      // scope. The store keeps what it shows.
      latest = null;
    },
  };
}
