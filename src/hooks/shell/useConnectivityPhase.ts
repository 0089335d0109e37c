import { useCallback, useEffect, useState } from 'react';

import { type ConnectivityPhase, nextConnectivityPhase } from '@/domain/shell/connectivityPhase';
import {
  fetchNetworkSnapshot,
  type NetworkSnapshot,
  subscribeToNetwork,
} from '@/platform/network/reachability';

/**
 * The phase "restored" lasts until the screen acknowledges it, so that the screen can say that the connection is back.
 */
export function useConnectivityPhase() {
  const [phase, setPhase] = useState<ConnectivityPhase>('online');

  const apply = useCallback((snapshot: NetworkSnapshot) => {
    setPhase((current) => nextConnectivityPhase(current, snapshot));
  }, []);

  useEffect(() => {
    fetchNetworkSnapshot().then(apply, () => undefined);
    return subscribeToNetwork(apply);
  }, [apply]);

  const recheck = useCallback(async () => {
    setPhase((current) => (current === 'offline' ? 'reconnecting' : current));
    await fetchNetworkSnapshot().then(apply, () => setPhase('offline'));
  }, [apply]);

  const acknowledge = useCallback(() => {
    setPhase((current) => (current === 'restored' ? 'online' : current));
  }, []);

  return { phase, recheck, acknowledge };
}
