import { createStore } from 'zustand';
import { shallow } from 'zustand/shallow';

import { scheduleIdleWork } from '@/core/async/idleWork';
import { delay } from '@/core/async/timeout';
import { isSupabaseConfigured } from '@/core/backend/client';
import { writeEventsFeedCache } from '@/core/cache/eventsFeedCache';
import { captureAccount } from '@/core/session/account';
import { endPerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { uniqueBy } from '@/core/values/lists';
import { mockEvents } from '@/domain/discovery/demo/mockEvents';
import { DISCOVERY_EVENTS_LIMIT_EVENTS_TAB } from '@/domain/discovery/discoveryLimits';
import {
  EVENTS_PAGE_SIZE,
  EVENTS_PAGING_CEILING,
  mergeDiscoveryEventsWithMockFallback,
  shouldEnableNextEventsCityPage,
  toEventsFeedState,
} from '@/domain/discovery/feed/loadRules';
import {
  resolveEventsDiscoveryTimeoutError,
  shouldApplySupersededEventsLoad,
  shouldKeepLastGoodEventsOnEmptyRefresh,
} from '@/domain/discovery/feed/loadStates';
import {
  type EventsPipelineDiagnostics,
  recordEventsPipelineDiagnostics,
} from '@/domain/discovery/feed/pipelineDiagnostics';
import type { RecoverySource } from '@/domain/discovery/feed/recoveryRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { peekDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { type EventsLoadResult, loadDiscoveryEvents } from '@/services/discovery/feedLoad';
import { resolveFoundationDateWindow } from '@/services/discovery/foundationScope';
import { readCachedEvents, recoverEventsAfterLoadFailure } from '@/services/discovery/loadRecovery';
import type { Recount } from '@/services/events/counts/rsvpRecounts';

import { recheckListedEvents } from '../events/listedEvents';
import { createFeedRanker, type FeedScope } from './feedRanker';

export type EventsFeedState = {
  /** Each page is ranked separately, so that a later page never moves events that are already on screen. */
  rows: readonly DiscoveryEvent[];
  /** Stays false while events that are already shown are loaded again. */
  isLoading: boolean;
  hasLoadedInitialData: boolean;
  loadError: string | null;
  hasMore: boolean;
  isLoadingMore: boolean;
  refreshNonce: number;
  usedFetchFallback: boolean;
  recoverySource: RecoverySource | null;
  diagnostics: EventsPipelineDiagnostics | null;
};

export type EventsFeed = ReturnType<typeof createEventsFeed>;

/** On pull-to-refresh, this many events at the top of the list count as seen. */
const SEEN_BEFORE_REFRESH = 3;
const OUTDATED_AFTER_MS = 30 * MINUTE_MS;
/** If the first load takes longer than this, show the saved events meanwhile. */
const PATIENCE_MS = SECOND_MS;

/**
 * A different viewer or place gets its own feed, so a late response can't reach the wrong one. `warmRows` are shown
 * until the first load ends.
 */
export function createEventsFeed(scope: FeedScope, warmRows: readonly DiscoveryEvent[] = []) {
  const { backendCityKey, usesMockData } = scope;
  const account = captureAccount();
  const ranker = createFeedRanker(scope);
  const dateWindow = resolveFoundationDateWindow(scope);
  const traceData = { screen: 'Events', cityKey: backendCityKey ?? null };

  const peeked = peekDiscoveryFoundation(scope)?.events;
  const firstRows = peeked ? ranker.rank(toEventsFeedState(peeked, usesMockData)) : warmRows;
  const store = createStore<EventsFeedState>(() => ({
    rows: firstRows,
    isLoading: firstRows.length === 0,
    hasLoadedInitialData: false,
    loadError: null,
    hasMore: false,
    isLoadingMore: false,
    refreshNonce: 0,
    usedFetchFallback: false,
    recoverySource: null,
    diagnostics: null,
  }));
  const get = store.getState;
  const set = (change: Partial<EventsFeedState>) =>
    store.setState((state) => {
      const next = { ...state, ...change };
      return shallow(next, state) ? state : next;
    });

  let generation = 0;
  let lastLoadAt = 0;
  let nextOffset = EVENTS_PAGE_SIZE;

  const isCurrent = (loadGeneration: number) => loadGeneration === generation && account.isCurrent();
  const markEventsSeen = (eventIds: readonly string[]) => void ranker.markSeen(eventIds, account.isCurrent);

  function hasNextPage(load: EventsLoadResult): boolean {
    const page = {
      ...load,
      cityKey: backendCityKey,
      queryMode: scope.queryMode,
      includeMockFoundation: usesMockData,
    };
    return nextOffset < EVENTS_PAGING_CEILING && shouldEnableNextEventsCityPage(page);
  }

  function withDemoEvents(events: readonly DiscoveryEvent[]): readonly DiscoveryEvent[] {
    return toEventsFeedState(
      usesMockData ? mergeDiscoveryEventsWithMockFallback(events, mockEvents) : events,
      usesMockData,
    );
  }

  /** If the viewer gave up on a slow first load and tried again, use whichever response arrives first. */
  function showLateAnswer({ events, usedFetchFallback, diagnostics }: EventsLoadResult): void {
    const isWelcome = shouldApplySupersededEventsLoad({
      sameViewer: account.isCurrent(),
      resultEventCount: usedFetchFallback ? 0 : events.length,
      inMemoryEventCount: get().rows.length,
      resultCityKey: diagnostics.cityKey,
      currentCityKey: backendCityKey,
    });
    if (!isWelcome) return;
    const rows = ranker.rank(withDemoEvents(events), get());
    set({ rows, diagnostics, loadError: null, isLoading: false, hasLoadedInitialData: true });
  }

  /** The saved events that are shown while the first load is slow, or after it failed. */
  let savedRows: readonly DiscoveryEvent[] | null = null;

  async function showSavedEvents(loadGeneration: number): Promise<void> {
    if (get().rows.length > 0 || usesMockData || dateWindow || scope.queryMode === 'geo') return;
    await delay(PATIENCE_MS);
    const rows = await readCachedEvents({ backendCityKey, timeZone: scope.location.timezone });
    if (!isCurrent(loadGeneration) || !get().isLoading || rows.length === 0) return;
    savedRows = rows;
    set({ rows, isLoading: false });
  }

  /** If the saved events are on screen, keeps their order and adds the new events after them. */
  function keepOrder(fresh: readonly DiscoveryEvent[]): readonly DiscoveryEvent[] {
    if (!savedRows || get().rows !== savedRows) return fresh;
    const freshById = new Map(fresh.map((event) => [event.id, event]));
    const kept = savedRows.flatMap(({ id }) => freshById.get(id) ?? []);
    return uniqueBy([...kept, ...fresh], ({ id }) => id);
  }

  /** Returns false if a newer load replaced this one. */
  async function loadFirstPage(isRefresh: boolean, isRetry = false): Promise<boolean> {
    const loadGeneration = ++generation;
    lastLoadAt = Date.now();
    if (!isSupabaseConfigured()) {
      set({ rows: withDemoEvents([]), isLoading: false, hasLoadedInitialData: true });
      return true;
    }
    nextOffset = EVENTS_PAGE_SIZE;
    if (!isRetry)
      set({ isLoading: get().rows.length === 0, isLoadingMore: false, loadError: null, hasMore: false });

    if (!isRefresh) void showSavedEvents(loadGeneration);

    // Refresh in the background only if the viewer is still on the first page. Otherwise, they would lose the later
    // pages.
    const onBackgroundRefresh = () => {
      if (isCurrent(loadGeneration) && nextOffset === EVENTS_PAGE_SIZE) void loadFirstPage(false);
    };
    const [load] = await Promise.all([
      // A retry must not succeed just because the cache still has the events from before the failure.
      loadDiscoveryEvents({ ...scope, forceFoundationRefresh: isRefresh || isRetry, onBackgroundRefresh }),
      ranker.prepare({ isRefresh }),
    ]);
    const { events, loadError, recoverySource } = await recoverEventsAfterLoadFailure({
      loadedEvents: load.events,
      loadError: load.loadError,
      existingEvents: get().rows,
      backendCityKey,
      dateWindow,
      timeZone: scope.location.timezone,
    });
    if (!isCurrent(loadGeneration)) {
      if (!isRefresh) showLateAnswer(load);
      return false;
    }

    const { usedFetchFallback } = load;
    const keepsWarmRows = shouldKeepLastGoodEventsOnEmptyRefresh({
      nextEventCount: events.length,
      inMemoryEventCount: get().rows.length,
      // Don't keep old rows for an empty map area, or after the viewer asked for a refresh.
      sameMetroKept: get().rows === warmRows && scope.queryMode === 'city' && !isRefresh,
    });
    // Change the order only together with the new rows, so that the old rows don't move while waiting.
    const refreshNonce = get().refreshNonce + Number(isRefresh);
    const ranked = keepsWarmRows ? warmRows : ranker.rank(withDemoEvents(events), { refreshNonce });
    const rows = isRefresh ? ranked : keepOrder(ranked);
    if (loadError || usedFetchFallback) savedRows = rows;
    const diagnostics = { ...load.diagnostics, rendered: rows.length };
    recordEventsPipelineDiagnostics(diagnostics);
    set({
      rows,
      refreshNonce,
      loadError,
      usedFetchFallback,
      recoverySource: usedFetchFallback ? 'cache' : recoverySource,
      diagnostics,
      hasMore: hasNextPage(load),
      isLoading: false,
      hasLoadedInitialData: true,
    });
    if (load.isFromCache) recheckListedEvents();

    if (
      events.length > 0 &&
      backendCityKey &&
      !usesMockData &&
      !loadError &&
      !usedFetchFallback &&
      !dateWindow
    ) {
      scheduleIdleWork(() => {
        if (account.isCurrent()) writeEventsFeedCache(backendCityKey, rows).catch(() => undefined);
      });
    }
    return true;
  }

  async function refresh(): Promise<void> {
    const trace = startPerfTrace('events_manual_refresh', traceData);
    markEventsSeen(
      get()
        .rows.slice(0, SEEN_BEFORE_REFRESH)
        .map(({ id }) => id),
    );
    const wasApplied = await loadFirstPage(true);
    endPerfTrace(trace, { rows: get().rows.length, superseded: !wasApplied });
  }

  /** If this fails, no more pages load until the first page has loaded again. */
  async function loadMore(): Promise<void> {
    if (!get().hasMore || get().isLoadingMore) return;
    const loadGeneration = generation;
    const trace = startPerfTrace('events_load_more', {
      ...traceData,
      limit: DISCOVERY_EVENTS_LIMIT_EVENTS_TAB,
    });
    set({ isLoadingMore: true });

    const load = await loadDiscoveryEvents({ ...scope, offset: nextOffset });
    endPerfTrace(trace, { rows: load.events.length, cacheHit: false, source: 'network' });
    if (!isCurrent(loadGeneration)) return;

    const { rows, refreshNonce } = get();
    const heldIds = new Set(rows.map(({ id }) => id));
    const added = toEventsFeedState(load.events, usesMockData).filter(({ id }) => !heldIds.has(id));
    nextOffset += EVENTS_PAGE_SIZE;
    set({
      rows: added.length > 0 ? [...rows, ...ranker.rank(added, { refreshNonce, isFirstPage: false })] : rows,
      hasMore: hasNextPage(load),
      isLoadingMore: false,
    });
  }

  return {
    scope,
    store,
    refresh,
    retry: () => loadFirstPage(false, true),
    loadMore,
    markEventsSeen,
    applyRecount: (recount: Recount) => set({ rows: recount(get().rows) }),

    expire(): void {
      lastLoadAt = 0;
    },

    start(): void {
      if (generation === 0) void loadFirstPage(false);
      else if (Date.now() - lastLoadAt > OUTDATED_AFTER_MS) void loadFirstPage(true);
    },

    /** The load continues, and its result is still used. */
    giveUpWaiting(): void {
      const { rows, loadError: previousLoadError } = get();
      const loadError = resolveEventsDiscoveryTimeoutError({
        existingEventCount: rows.length,
        previousLoadError,
      });
      set({ loadError, isLoading: false, hasLoadedInitialData: true });
    },
  };
}
