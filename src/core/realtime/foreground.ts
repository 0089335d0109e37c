import { type AppStateName, getAppState, subscribeToAppState } from '@/platform/app/appState';

/** The system may have cut the app's connections while it was away. */
export function shouldReconnectRealtimeOnForeground(previous: AppStateName, next: AppStateName): boolean {
  return next === 'active' && (previous === 'background' || previous === 'inactive');
}

export function subscribeToForegroundReturn(listener: () => void): () => void {
  return subscribeToAppState((next, previous) => {
    if (shouldReconnectRealtimeOnForeground(previous, next)) listener();
  });
}

/** True while the state is still unknown at start-up, too. */
export function isAppInForeground(): boolean {
  const state = getAppState();
  return state !== 'background' && state !== 'inactive';
}
