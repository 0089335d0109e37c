import NetInfo from '@react-native-community/netinfo';
import { Platform } from 'react-native';

/** Null means that the platform doesn't know yet. */
export type NetworkSnapshot = { isConnected: boolean | null; isInternetReachable: boolean | null };

/**
 * An iPhone only tells whether it has a connection (`RNCNetInfo.mm`, `currentDictionaryFromUpdateState`). To find out
 * whether the internet is reachable, the library would ask Google every minute. Networks that block Google would then
 * count as offline.
 */
const isInternetWatched = Platform.OS !== 'ios';
if (!isInternetWatched) NetInfo.configure({ reachabilityShouldRun: () => false });

/** Without its requests, the library takes the internet for unreachable. */
const readSnapshot = ({ isConnected, isInternetReachable }: NetworkSnapshot): NetworkSnapshot => ({
  isConnected,
  isInternetReachable: isInternetWatched ? isInternetReachable : null,
});

export async function fetchNetworkSnapshot(): Promise<NetworkSnapshot> {
  return readSnapshot(await NetInfo.refresh());
}

/** Also calls the listener with the current state. */
export function subscribeToNetwork(listener: (snapshot: NetworkSnapshot) => void): () => void {
  return NetInfo.addEventListener((state) => listener(readSnapshot(state)));
}
