import { useEffect, useSyncExternalStore } from 'react';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { isRemoteFlagEnabled, subscribeToRemoteFeatureFlags } from '@/core/flags/remoteFlags';

export function useRemoteFeatureFlag(key: string, fallback: boolean): boolean {
  useEffect(() => {
    void loadRemoteFeatureFlags();
  }, []);
  return useSyncExternalStore(subscribeToRemoteFeatureFlags, () => isRemoteFlagEnabled(key, fallback));
}
