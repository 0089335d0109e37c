import { type AppStateName, getAppState, subscribeToAppState } from '@/platform/app/appState';

import { createQueue } from '../async/queue';
import { subscribeToAccountChange } from '../session/sessionStore';
import { hasOpenAppSession, type TouchAction, touchSession } from './sessionTouch';

export const SESSION_HEARTBEAT_INTERVAL_MS = 30_000;

// Run in order, because ending a session needs the id that the previous heartbeat returned.
const enqueue = createQueue();
const queueTouch = (action: TouchAction) => void enqueue(() => touchSession(action));

let heartbeatTimer: ReturnType<typeof setInterval> | undefined;
let stopFollowingAppState: (() => void) | undefined;
let isFollowingSignIns = false;

function follow(state: AppStateName): void {
  clearInterval(heartbeatTimer);
  if (state === 'background') queueTouch('end');
  if (state !== 'active') return;
  queueTouch('heartbeat');
  heartbeatTimer = setInterval(() => queueTouch('heartbeat'), SESSION_HEARTBEAT_INTERVAL_MS);
}

function resume(): void {
  stopFollowingAppState ??= subscribeToAppState(follow);
  if (getAppState() === 'active') follow('active');
}

/** Starts again by itself after each later sign-in. */
export function startAppSessionTracking(): void {
  if (!stopFollowingAppState) resume();
  if (isFollowingSignIns) return;
  isFollowingSignIns = true;
  subscribeToAccountChange((session) => {
    if (session.isAuthenticated) resume();
  });
}

/** Call this while the member is still signed in. */
export function stopAppSessionTracking(): Promise<void> {
  clearInterval(heartbeatTimer);
  stopFollowingAppState?.();
  stopFollowingAppState = undefined;
  return enqueue(async () => {
    if (hasOpenAppSession()) await touchSession('end');
  });
}
