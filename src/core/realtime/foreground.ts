import { createEmitter } from '@/core/async/emitter';
import { refreshAfterChange } from '@/core/async/inFlight';
import { MINUTE_MS } from '@/core/time/durations';
import { type AppStateName, getAppState, subscribeToAppState } from '@/platform/app/appState';

const LONG_ABSENCE_MS = 30 * MINUTE_MS;

/** The system may have closed the app's connections while the app was in the background. */
export function shouldReconnectRealtimeOnForeground(previous: AppStateName, next: AppStateName): boolean {
  return next === 'active' && (previous === 'background' || previous === 'inactive');
}

export function subscribeToForegroundReturn(listener: () => void): () => void {
  return subscribeToAppState((next, previous) => {
    if (shouldReconnectRealtimeOnForeground(previous, next)) listener();
  });
}

const dataChecks = createEmitter();
let checkedAt = Date.now();

/** Call this when another screen is shown. */
export function checkDataOnScreenChange(): void {
  if (Date.now() - checkedAt < MINUTE_MS) return;
  checkedAt = Date.now();
  dataChecks.emit();
}

/**
 * For data that the member can change on another device. Calls the listener on each return to the app. On a laptop
 * beside a phone, the app stays visible. So this also calls the listener when another screen is shown, at most once a
 * minute.
 */
export function subscribeToDataChecks(listener: () => void): () => void {
  const checkOnReturn = () => {
    checkedAt = Date.now();
    listener();
  };
  const stops = [subscribeToForegroundReturn(checkOnReturn), dataChecks.subscribe(listener)];
  return () => stops.forEach((stop) => stop());
}

/** For data that the member can change in another tab or on another device. Does nothing until they were read once. */
export function reloadOnReturn(
  getStatus: () => { lastRefreshedAt: number | null; isRefreshing: boolean },
  reload: () => Promise<unknown>,
): void {
  subscribeToDataChecks(() => {
    if (getStatus().lastRefreshedAt !== null) void refreshAfterChange(getStatus, reload);
  });
}

export function subscribeToReturnAfterAbsence(
  listener: () => void,
  absenceMs: number = LONG_ABSENCE_MS,
): () => void {
  let leftAt: number | null = null;
  return subscribeToAppState((next) => {
    if (next !== 'active') {
      leftAt ??= Date.now();
      return;
    }
    const wasAway = leftAt !== null && Date.now() - leftAt >= absenceMs;
    leftAt = null;
    if (wasAway) listener();
  });
}

/** Also true at start-up, while the state is still unknown. */
export function isAppInForeground(): boolean {
  const state = getAppState();
  return state !== 'background' && state !== 'inactive';
}
