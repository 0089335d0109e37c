import { subscribeToNetwork } from '@/platform/network/reachability';

export function subscribeToRegainedNetwork(listener: () => void): () => void {
  let wasOnline = true;
  return subscribeToNetwork(({ isConnected, isInternetReachable }) => {
    const isOnline = isConnected !== false && isInternetReachable !== false;
    const isRegained = isOnline && !wasOnline;
    wasOnline = isOnline;
    if (isRegained) listener();
  });
}
