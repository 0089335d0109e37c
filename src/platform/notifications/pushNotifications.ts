import { Platform } from 'react-native';

const ANDROID_CHANNEL = 'default';

// Loaded on first use, to keep it out of start-up.
const loadNotifications = () => import('expo-notifications');

/** Until Android has asked, its notifications are off, which passes for a refusal. One that counts lets nobody ask again. */
export async function readNotificationPermission(): Promise<string> {
  const notifications = await loadNotifications();
  const { status, canAskAgain } = await notifications.getPermissionsAsync();
  return status === 'denied' && canAskAgain ? 'undetermined' : status;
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

/** How a push shows while the app is open. */
export async function presentPushesInForeground(): Promise<void> {
  const { setNotificationHandler } = await loadNotifications();
  setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  });
}

/** The device's address at the push service. */
export async function fetchPushToken(projectId: string): Promise<string> {
  const { getExpoPushTokenAsync } = await loadNotifications();
  return (await getExpoPushTokenAsync({ projectId })).data;
}

/** Shows a notification that this device makes itself, and answers its id. */
export async function showLocalNotification(content: {
  title: string;
  body: string;
  data: Record<string, string>;
}): Promise<string> {
  const { scheduleNotificationAsync } = await loadNotifications();
  return scheduleNotificationAsync({ content, trigger: { channelId: ANDROID_CHANNEL } });
}

/** Takes away all that the phone still lists, whoever sent it. */
export async function dismissShownNotifications(): Promise<void> {
  const { dismissAllNotificationsAsync } = await loadNotifications();
  await dismissAllNotificationsAsync();
}

export type PushTap = {
  /** The same for each report of one tap. */
  key: string | null;
  data: Record<string, unknown>;
};

const tapListeners = new Set<() => void>();

/** Tells of a tapped push before the app opens what it is about. */
export function onPushTapped(listener: () => void): () => void {
  tapListeners.add(listener);
  return () => void tapListeners.delete(listener);
}

/** Hears of tapped pushes, the one that opened the app included. Answers how to stop. */
export async function subscribeToPushTaps(listener: (tap: PushTap) => void): Promise<() => void> {
  const notifications = await loadNotifications();
  const report = ({ notification, actionIdentifier }: import('expo-notifications').NotificationResponse) => {
    const { identifier, content } = notification.request;
    // Or the next subscription would hear of it again.
    notifications.clearLastNotificationResponse();
    for (const announce of tapListeners) announce();
    listener({
      key: identifier ? JSON.stringify([identifier, actionIdentifier]) : null,
      data: content.data ?? {},
    });
  };

  const subscription = notifications.addNotificationResponseReceivedListener(report);
  const opening = notifications.getLastNotificationResponse();
  if (opening) report(opening);
  return () => subscription.remove();
}
