import { Platform } from 'react-native';

const ANDROID_CHANNEL = 'default';

// Loaded on first use, to keep it out of start-up.
const loadNotifications = () => import('expo-notifications');

export async function readNotificationPermission(): Promise<string> {
  const notifications = await loadNotifications();
  return (await notifications.getPermissionsAsync()).status;
}

export async function askForNotificationPermission(): Promise<string> {
  const notifications = await loadNotifications();
  return (await notifications.requestPermissionsAsync()).status;
}

export async function ensureAndroidPushChannel(): Promise<void> {
  if (Platform.OS !== 'android') return;

  const notifications = await loadNotifications();
  await notifications.setNotificationChannelAsync(ANDROID_CHANNEL, {
    name: ANDROID_CHANNEL,
    importance: notifications.AndroidImportance.DEFAULT,
  });
}
