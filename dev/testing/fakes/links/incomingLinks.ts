import type * as Adapter from '@/platform/links/incomingLinks';

import { device } from '../../device';

export const getLaunchUrl: typeof Adapter.getLaunchUrl = async () => device.launchUrl;
export const getPageOrigin: typeof Adapter.getPageOrigin = () => null;
export const forgetLinkCredentials: typeof Adapter.forgetLinkCredentials = () => undefined;

export const subscribeToIncomingLinks: typeof Adapter.subscribeToIncomingLinks = (listener) => {
  device.linkListeners.add(listener);
  return () => void device.linkListeners.delete(listener);
};
