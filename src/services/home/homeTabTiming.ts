import { createEmitter } from '@/core/async/emitter';
import { scheduleIdleWork } from '@/core/async/idleWork';
import type { RuntimeError } from '@/core/telemetry/runtimeError';
import type { HomeView } from '@/domain/home/homeViews';

export const HOME_TAB_SLOW_CONTENT_MS = 3000;
export const HOME_TAB_WARM_MOUNT_DELAY_MS = 1500;
export const HOME_MAP_DATA_WARM_DELAY_MS = 2500;

// How long people waited for each view's first content. Counts only the time during which the view was visible.
const waitedMs = new Map<HomeView, number>();
const readyViews = new Set<HomeView>();
const readyMarks = createEmitter<HomeView>();

type Screen = { view: HomeView | null; isFocused: boolean; isAppActive: boolean };

let screen: Screen = { view: null, isFocused: true, isAppActive: true };
let unchangedSince = 0;
let reporter: ((envelope: RuntimeError) => void) | undefined;

function advance(now: number, change?: Partial<Screen>): void {
  const { view, isFocused, isAppActive } = screen;
  if (view && isFocused && isAppActive) {
    waitedMs.set(view, (waitedMs.get(view) ?? 0) + Math.max(0, now - unchangedSince));
  }
  unchangedSince = now;
  screen = { ...screen, ...change };
}

export function markHomeTabScreenFocused(isFocused: boolean, now = Date.now()): void {
  advance(now, { isFocused });
}

export function markHomeTabAppActive(isAppActive: boolean, now = Date.now()): void {
  advance(now, { isAppActive });
}

export function markHomeTabActivated(view: HomeView, now = Date.now()): void {
  advance(now, { view });
}

export function markHomeTabContentReady(view: HomeView, now = Date.now(), hasContent = true): void {
  if (readyViews.has(view)) return;
  readyViews.add(view);
  advance(now);

  const waitMs = waitedMs.get(view) ?? 0;
  if (hasContent && waitMs >= HOME_TAB_SLOW_CONTENT_MS)
    reporter?.(buildHomeTabSlowEnvelope({ view, waitMs }));
  readyMarks.emit(view);
}

export function isHomeTabContentReady(view: HomeView): boolean {
  return readyViews.has(view);
}

export const onHomeTabContentReady = readyMarks.subscribe;

export function setHomeTabTimingReporter(report: (envelope: RuntimeError) => void): void {
  reporter = report;
}

export function buildHomeTabSlowEnvelope({ view, waitMs }: { view: HomeView; waitMs: number }): RuntimeError {
  return {
    code: 'PERFORMANCE_SLOW',
    severity: 'info',
    message: `home_tab_slow_first_content ${JSON.stringify({ view, wait_ms: waitMs })}`,
    userMessage: '',
    recoverable: true,
    context: { feature: 'home', surface: `home_${view}`, source: 'homeTabLoadTiming' },
  };
}

export function runAfterEventsReady(delayMs: number, work: () => void): () => void {
  let cancelStage: () => void;

  function waitForIdle(): void {
    cancelStage = scheduleIdleWork(() => {
      const timer = setTimeout(work, delayMs);
      cancelStage = () => clearTimeout(timer);
    });
  }

  if (isHomeTabContentReady('events')) waitForIdle();
  else {
    cancelStage = onHomeTabContentReady((view) => {
      if (view !== 'events') return;
      cancelStage();
      waitForIdle();
    });
  }
  return () => cancelStage();
}
