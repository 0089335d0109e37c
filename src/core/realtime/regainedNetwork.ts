import { subscribeToNetwork } from '@/platform/network/reachability';

/** Calls the listener each time the device is online again. */
export function subscribeToRegainedNetwork(listener: () => void): () => void {
  let wasOnline = true;
  return subscribeToNetwork(({ isConnected, isInternetReachable }) => {
    const isOnline = isConnected !== false && isInternetReachable !== false;
    const isRegained = isOnline && !wasOnline;
    wasOnline = isOnline;
    if (isRegained) listener();
  });
}
