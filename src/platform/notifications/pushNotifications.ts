import { Platform } from 'react-native';

const ANDROID_CHANNEL = 'default';

// Loaded on first use, so that it doesn't slow down the start-up.
const loadNotifications = () => import('expo-notifications');

/**
 * Android 13 and later report "denied" before the app has ever asked, and after a first refusal. The system still shows
 * its dialog then, and `canAskAgain` is true. On an iPhone and on older Android versions, "denied" always comes with
 * `canAskAgain` false.
 */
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

export async function fetchPushToken(projectId: string): Promise<string> {
  const { getExpoPushTokenAsync } = await loadNotifications();
  return (await getExpoPushTokenAsync({ projectId })).data;
}

export async function showLocalNotification(content: {
  title: string;
  body: string;
  data: Record<string, string>;
}): Promise<string> {
  const { scheduleNotificationAsync } = await loadNotifications();
  return scheduleNotificationAsync({ content, trigger: { channelId: ANDROID_CHANNEL } });
}

export async function dismissShownNotifications(): Promise<void> {
  const { dismissAllNotificationsAsync } = await loadNotifications();
  await dismissAllNotificationsAsync();
}

export type PushTap = {
  /** Identifies the tap. The system may report one tap several times, each time with this key. */
  key: string | null;
  data: Record<string, unknown>;
};

const tapListeners = new Set<() => void>();

/** Calls the listener for a tapped push, before the app opens the push's content. */
export function onPushTapped(listener: () => void): () => void {
  tapListeners.add(listener);
  return () => void tapListeners.delete(listener);
}

/** Calls the listener for each tapped push, including the one that opened the app. */
export async function subscribeToPushTaps(listener: (tap: PushTap) => void): Promise<() => void> {
  const notifications = await loadNotifications();
  const report = ({ notification, actionIdentifier }: import('expo-notifications').NotificationResponse) => {
    const { identifier, content } = notification.request;
    // Otherwise, the next subscription would report this tap again.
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
