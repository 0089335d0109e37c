import type { ImperativeRouter } from 'expo-router';

import { captureError } from '@/core/telemetry/captureError';
import { parseNotificationDeepLink } from '@/domain/notifications/deepLinks';
import {
  ensureAndroidPushChannel,
  presentPushesInForeground,
  subscribeToPushTaps,
} from '@/platform/notifications/pushNotifications';

import { navigateFromNotificationDeepLink } from './deepLinkNavigation';

const reportAs = (action: string) => (error: unknown) =>
  void captureError(error, { feature: 'notifications', action });

export function startPushNotifications(router: ImperativeRouter): () => void {
  Promise.all([presentPushesInForeground(), ensureAndroidPushChannel()]).catch(
    reportAs('configure_push_channel'),
  );

  const opened = new Set<string>();
  let isStopped = false;
  const taps = subscribeToPushTaps(({ key, data }) => {
    if (isStopped || (key && opened.has(key))) return;
    if (key) opened.add(key);
    const link = parseNotificationDeepLink(data.deep_link ?? data.deepLink);
    navigateFromNotificationDeepLink(router, link ?? { kind: 'notifications' });
  });
  taps.catch(reportAs('cold_start_push_response'));

  return () => {
    isStopped = true;
    void taps.then((stop) => stop()).catch(() => undefined);
  };
}
