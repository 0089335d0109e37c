import type { NetworkSnapshot } from './reachability';

jest.unmock('@react-native-community/netinfo');
jest.mock('react-native', () => ({
  Platform: { OS: 'ios' },
  NativeModules: {
    RNCNetInfo: {
      configure: () => undefined,
      getCurrentState: async () => ({ type: 'wifi', isConnected: true, details: null }),
    },
  },
  NativeEventEmitter: class {
    addListener = () => ({ remove: () => undefined });
  },
}));

test('an iPhone is online in a network that blocks Google, and sends Google no requests', async () => {
  const ask = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  const { fetchNetworkSnapshot, subscribeToNetwork } =
    jest.requireActual<typeof import('./reachability')>('./reachability');
  const snapshots: NetworkSnapshot[] = [];
  subscribeToNetwork((snapshot) => snapshots.push(snapshot));
  await fetchNetworkSnapshot();
  await new Promise(setImmediate);
  snapshots.push(await fetchNetworkSnapshot());

  expect(new Set(snapshots.map((snapshot) => JSON.stringify(snapshot)))).toEqual(
    new Set([JSON.stringify({ isConnected: true, isInternetReachable: null })]),
  );
  expect(ask).not.toHaveBeenCalled();
});
