import { useEffect, useSyncExternalStore } from 'react';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { isRemoteFlagEnabled, subscribeToRemoteFeatureFlags } from '@/core/flags/remoteFlags';

/** The value known now, and the newly loaded one when it arrives. */
export function useRemoteFeatureFlag(key: string, fallback: boolean): boolean {
  useEffect(() => {
    void loadRemoteFeatureFlags();
  }, []);
  return useSyncExternalStore(subscribeToRemoteFeatureFlags, () => isRemoteFlagEnabled(key, fallback));
}
