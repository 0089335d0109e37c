import NetInfo from '@react-native-community/netinfo';

/** Null means that the platform has not found out yet. */
export type NetworkSnapshot = { isConnected: boolean | null; isInternetReachable: boolean | null };

export function fetchNetworkSnapshot(): Promise<NetworkSnapshot> {
  return NetInfo.refresh();
}

/** Tells how it stands now, too. */
export function subscribeToNetwork(listener: (snapshot: NetworkSnapshot) => void): () => void {
  return NetInfo.addEventListener(listener);
}
