import { pauseRenewals, subscribeToRenewals } from '@/core/backend/authRequests';
import { getSupabaseSafe } from '@/core/backend/client';
import { recordAppState } from '@/core/usage/appStateTelemetryService';
import { getAppState, subscribeToAppState } from '@/platform/app/appState';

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

  // The auth client remembers a failed refresh for a minute. If the token has expired, all requests during that minute
  // would be sent as a guest.
  const stopRetrying = subscribeToRenewals((outcome) => {
    if (outcome !== 'failed') return;
    void pauseRenewals().then(() => {
      auth['lastRefreshFailure'] = null;
      if (isRefreshing) void auth.getSession();
    });
  });

  return () => {
    stopRetrying();
    unsubscribe();
    setRefreshing(false);
  };
}
