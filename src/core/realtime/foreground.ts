import { MINUTE_MS } from '@/core/time/durations';
import { type AppStateName, getAppState, subscribeToAppState } from '@/platform/app/appState';

const LONG_ABSENCE_MS = 30 * MINUTE_MS;

/** The system may have cut the app's connections while it was away. */
export function shouldReconnectRealtimeOnForeground(previous: AppStateName, next: AppStateName): boolean {
  return next === 'active' && (previous === 'background' || previous === 'inactive');
}

export function subscribeToForegroundReturn(listener: () => void): () => void {
  return subscribeToAppState((next, previous) => {
    if (shouldReconnectRealtimeOnForeground(previous, next)) listener();
  });
}

/** Tells when someone comes back after a while: by default half an hour, by when what was on may be over. */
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

/** True while the state is still unknown at start-up, too. */
export function isAppInForeground(): boolean {
  const state = getAppState();
  return state !== 'background' && state !== 'inactive';
}
