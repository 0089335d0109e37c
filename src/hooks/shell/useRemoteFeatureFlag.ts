import { useEffect, useSyncExternalStore } from 'react';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { isRemoteFlagEnabled, subscribeToRemoteFeatureFlags } from '@/core/flags/remoteFlags';

/** Returns the flag's last known value, and re-renders if a newly loaded value differs. */
export function useRemoteFeatureFlag(key: string, fallback: boolean): boolean {
  useEffect(() => {
    void loadRemoteFeatureFlags();
  }, []);
  return useSyncExternalStore(subscribeToRemoteFeatureFlags, () => isRemoteFlagEnabled(key, fallback));
}
