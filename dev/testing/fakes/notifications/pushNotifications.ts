import type * as Adapter from '@/platform/notifications/pushNotifications';

import { device } from '../../device';

export const readNotificationPermission: typeof Adapter.readNotificationPermission = async () =>
  device.push.permission;
export const askForNotificationPermission: typeof Adapter.askForNotificationPermission = async () =>
  device.push.answerDialog();
export const ensureAndroidPushChannel: typeof Adapter.ensureAndroidPushChannel = async () => undefined;
export const presentPushesInForeground: typeof Adapter.presentPushesInForeground = async () => undefined;
export const fetchPushToken: typeof Adapter.fetchPushToken = async () => device.push.token;

export const showLocalNotification: typeof Adapter.showLocalNotification = async (content) => {
  device.push.shown.push(content);
  return String(device.push.shown.length);
};

export const dismissShownNotifications: typeof Adapter.dismissShownNotifications = async () =>
  void (device.push.shown = []);

export const subscribeToPushTaps: typeof Adapter.subscribeToPushTaps = async (listener) => {
  device.push.tapListeners.add(listener);
  return () => void device.push.tapListeners.delete(listener);
};

export const onPushTapped: typeof Adapter.onPushTapped = (listener) => {
  device.push.tapListeners.add(listener);
  return () => void device.push.tapListeners.delete(listener);
};
