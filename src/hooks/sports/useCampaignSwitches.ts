import { useEffect, useSyncExternalStore } from 'react';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import {
  getRemoteFeatureFlags,
  subscribeToRemoteFeatureFlags,
  type RemoteFeatureFlags,
} from '@/core/flags/remoteFlags';

/** Re-renders when the remote flags that turn campaigns on or off have loaded, which may be after the first render. */
export function useCampaignSwitches(): RemoteFeatureFlags {
  useEffect(() => {
    void loadRemoteFeatureFlags();
  }, []);
  return useSyncExternalStore(subscribeToRemoteFeatureFlags, getRemoteFeatureFlags);
}
