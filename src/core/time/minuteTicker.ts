import { subscribeToAppState } from '@/platform/app/appState';

import { isAppInForeground } from '../realtime/foreground';
import { onClockCorrected } from './clock';
import { MINUTE_MS } from './durations';

const listeners = new Set<() => void>();
let stopTicking: (() => void) | undefined;

function tick(): void {
  if (isAppInForeground()) Array.from(listeners).forEach((listener) => listener());
}

function startTicking(): () => void {
  let interval = setInterval(tick, MINUTE_MS);
  /** Also delays the next tick, because the listeners often send requests. */
  function tickNow(): void {
    clearInterval(interval);
    interval = setInterval(tick, MINUTE_MS);
    tick();
  }
  const subscriptions = [subscribeToAppState(tickNow), onClockCorrected(tickNow)];
  return () => {
    clearInterval(interval);
    subscriptions.forEach((unsubscribe) => unsubscribe());
  };
}

/**
 * One timer for the whole app. It ticks every minute while the app is in the foreground, on each return to the app,
 * and after a correction of the clock.
 */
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
