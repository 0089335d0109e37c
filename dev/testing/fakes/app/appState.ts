import type * as Adapter from '@/platform/app/appState';

import { device } from '../../device';

export const getAppState: typeof Adapter.getAppState = () => device.appState;

export const subscribeToAppState: typeof Adapter.subscribeToAppState = (listener) => {
  device.appStateListeners.add(listener);
  return () => void device.appStateListeners.delete(listener);
};
