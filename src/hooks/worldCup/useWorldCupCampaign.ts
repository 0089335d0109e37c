import { useEffect, useState } from 'react';

import { withTimeout } from '@/core/async/timeout';
import { loadRemoteFeatureFlags } from '@/core/flags/loadRemoteFlags';
import { SECOND_MS } from '@/core/time/durations';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

const MAX_WAIT_MS = 5 * SECOND_MS;

/**
 * Staff can re-enable a campaign that is over. So after its end, this is `unknown` while the remote flags are loading,
 * but for at most `MAX_WAIT_MS`.
 */
export function useWorldCupCampaign(): 'open' | 'over' | 'unknown' {
  useCampaignSwitches();
  const [hasSwitches, setHasSwitches] = useState(false);
  useEffect(() => {
    const settle = () => setHasSwitches(true);
    withTimeout(loadRemoteFeatureFlags(), MAX_WAIT_MS).then(settle, settle);
  }, []);
  if (isWorldCupEntryPointsEnabled()) return 'open';
  return hasSwitches ? 'over' : 'unknown';
}
