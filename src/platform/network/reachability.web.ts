import type { NetworkSnapshot } from './reachability';

const readSnapshot = (): NetworkSnapshot => ({ isConnected: navigator.onLine, isInternetReachable: null });

export async function fetchNetworkSnapshot(): Promise<NetworkSnapshot> {
  return readSnapshot();
}

export function subscribeToNetwork(listener: (snapshot: NetworkSnapshot) => void): () => void {
  const report = () => listener(readSnapshot());
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  report();
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}
