import { getSupabaseSafe } from '@/core/backend/client';
import { subscribeToReconnection } from '@/core/realtime/reconnection';
import { recordAppState } from '@/core/usage/appStateTelemetryService';
import { getAppState, subscribeToAppState } from '@/platform/app/appState';

/** Refreshes the access token only while the app is in use, and counts each opening. Answers how to stop. */
export function keepSessionFreshInForeground(): () => void {
  const auth = getSupabaseSafe()?.auth;
  if (!auth) return () => undefined;

  let isRefreshing = false;
  const setRefreshing = (shouldRefresh: boolean) => {
    if (shouldRefresh === isRefreshing) return;
    isRefreshing = shouldRefresh;
    void (shouldRefresh ? auth.startAutoRefresh() : auth.stopAutoRefresh());
  };

  setRefreshing(getAppState() === 'active');
  const unsubscribe = subscribeToAppState((state) => {
    setRefreshing(state === 'active');
    if (state === 'active') void recordAppState('open');
  });

  // The client keeps a refresh that failed for a minute, and would ask as a stranger until then.
  const stopForgetting = subscribeToReconnection(() => void Reflect.set(auth, 'lastRefreshFailure', null));

  return () => {
    stopForgetting();
    unsubscribe();
    setRefreshing(false);
  };
}
