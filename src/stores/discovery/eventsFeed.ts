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

import { createFeedRanker, type FeedScope } from './feedRanker';

export type EventsFeedState = {
  /** Ranked page by page, so that a later page never moves what is on screen. */
  rows: readonly DiscoveryEvent[];
  /** Only while there is nothing to show. */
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

/** Whoever pulls to refresh has looked at the top of the list. */
const SEEN_BEFORE_REFRESH = 3;
const OUTDATED_AFTER_MS = 30 * MINUTE_MS;
/** A first load that takes longer is not waited for: what was saved is shown meanwhile. */
const PATIENCE_MS = SECOND_MS;

/**
 * The feed of one viewer in one place. Another viewer or place gets another feed, so a late answer can only land in
 * the feed that asked for it. `warmRows` are shown until the first load ends.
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
  /** What stays as it is draws nothing again, such as the start of the first load. */
  const set = (change: Partial<EventsFeedState>) =>
    store.setState((state) => {
      const next = { ...state, ...change };
      return shallow(next, state) ? state : next;
    });

  // Every first page begins a generation, and supersedes whatever is still under way.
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

  /** Someone who gave up on a slow first load and tried again gets whichever answer comes first. */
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

  /** What is on show for want of an answer. */
  let savedRows: readonly DiscoveryEvent[] | null = null;

  /** What the device holds is better than grey boxes, however slow the line. */
  async function showSavedEvents(loadGeneration: number): Promise<void> {
    if (get().rows.length > 0 || usesMockData || dateWindow || scope.queryMode === 'geo') return;
    await delay(PATIENCE_MS);
    const rows = await readCachedEvents({ backendCityKey, timeZone: scope.location.timezone });
    if (!isCurrent(loadGeneration) || !get().isLoading || rows.length === 0) return;
    savedRows = rows;
    set({ rows, isLoading: false });
  }

  /** Whoever reads the saved events keeps them where they are. What is new follows them. */
  function keepPlaces(fresh: readonly DiscoveryEvent[]): readonly DiscoveryEvent[] {
    if (!savedRows || get().rows !== savedRows) return fresh;
    const freshById = new Map(fresh.map((event) => [event.id, event]));
    const kept = savedRows.flatMap(({ id }) => freshById.get(id) ?? []);
    return uniqueBy([...kept, ...fresh], ({ id }) => id);
  }

  /** Answers false when it was superseded. A retry leaves the failure on show until it has something better. */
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

    // A fresher first page is not worth dropping the pages that the viewer has scrolled into.
    const onBackgroundRefresh = () => {
      if (isCurrent(loadGeneration) && nextOffset === EVENTS_PAGE_SIZE) void loadFirstPage(false);
    };
    const [load] = await Promise.all([
      loadDiscoveryEvents({ ...scope, forceFoundationRefresh: isRefresh, onBackgroundRefresh }),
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
      // A box that is empty stays empty, and so does a list that the viewer asked to have read again.
      sameMetroKept: get().rows === warmRows && scope.queryMode === 'city' && !isRefresh,
    });
    // The new order comes with the new rows: the old ones must not be reshuffled while they wait.
    const refreshNonce = get().refreshNonce + Number(isRefresh);
    const ranked = keepsWarmRows ? warmRows : ranker.rank(withDemoEvents(events), { refreshNonce });
    const rows = isRefresh ? ranked : keepPlaces(ranked);
    if (loadError) savedRows = rows;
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

    if (
      events.length > 0 &&
      backendCityKey &&
      !usesMockData &&
      !loadError &&
      !usedFetchFallback &&
      !dateWindow
    ) {
      // The cache is only a safety net, so the rows are drawn first.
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

  /** A page that fails ends the paging until the next refresh, and leaves the rows as they are. */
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

    /** Has the next start read the list again. */
    expire(): void {
      lastLoadAt = 0;
    },

    /** The first load. A feed that was left for a while is read again, since last night is no longer tonight. */
    start(): void {
      if (generation === 0) void loadFirstPage(false);
      else if (Date.now() - lastLoadAt > OUTDATED_AFTER_MS) void loadFirstPage(true);
    },

    /** Shows the failure. The load goes on, and still applies if it ends. */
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
