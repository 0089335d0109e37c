import { router } from 'expo-router';
import { useEffect } from 'react';

import { isNativePushEnabled } from '@/services/notifications/pushPermission';

export function usePushNotifications(): void {
  useEffect(() => {
    if (!isNativePushEnabled()) return undefined;
    const started = import('@/stores/notifications/startPushNotifications').then(
      ({ startPushNotifications }) => startPushNotifications(router),
    );
    return () => void started.then((stop) => stop()).catch(() => undefined);
  }, []);
}
