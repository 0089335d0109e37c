import { subscribeToAppState } from '@/platform/app/appState';

import { isAppInForeground } from '../realtime/foreground';
import { MINUTE_MS } from './durations';

const listeners = new Set<() => void>();
let stopTicking: (() => void) | undefined;

function tick(): void {
  if (isAppInForeground()) Array.from(listeners).forEach((listener) => listener());
}

function startTicking(): () => void {
  const interval = setInterval(tick, MINUTE_MS);
  const unsubscribe = subscribeToAppState(tick);
  return () => {
    clearInterval(interval);
    unsubscribe();
  };
}

/** One timer for the whole app. It ticks every minute while the app is in the foreground, and on each return to it. */
export function subscribeToMinuteTicks(listener: () => void): () => void {
  listeners.add(listener);
  stopTicking ??= startTicking();

  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stopTicking?.();
    stopTicking = undefined;
  };
}
