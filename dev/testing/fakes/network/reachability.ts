import type * as Adapter from '@/platform/network/reachability';

import { device } from '../../device';

export const fetchNetworkSnapshot: typeof Adapter.fetchNetworkSnapshot = async () => device.network;

export const subscribeToNetwork: typeof Adapter.subscribeToNetwork = (listener) => {
  device.networkListeners.add(listener);
  listener(device.network);
  return () => void device.networkListeners.delete(listener);
};
