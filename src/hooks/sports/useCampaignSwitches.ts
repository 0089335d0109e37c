import { useEffect, useSyncExternalStore } from 'react';

import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import {
  getRemoteFeatureFlags,
  subscribeToRemoteFeatureFlags,
  type RemoteFeatureFlags,
} from '@/core/flags/remoteFlags';

/** Draws again when the remote switches that force a campaign on or off arrive, which is after the first paint. */
export function useCampaignSwitches(): RemoteFeatureFlags {
  useEffect(() => {
    void loadRemoteFeatureFlags();
  }, []);
  return useSyncExternalStore(subscribeToRemoteFeatureFlags, getRemoteFeatureFlags);
}
