import NetInfo from '@react-native-community/netinfo';

/** Null means that the platform doesn't know yet. */
export type NetworkSnapshot = { isConnected: boolean | null; isInternetReachable: boolean | null };

export function fetchNetworkSnapshot(): Promise<NetworkSnapshot> {
  return NetInfo.refresh();
}

/** Also calls the listener with the current state. */
export function subscribeToNetwork(listener: (snapshot: NetworkSnapshot) => void): () => void {
  return NetInfo.addEventListener(listener);
}
