import { useEffect, useEffectEvent } from 'react';

import { watchBursts } from '@/core/async/burst';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { subscribeToUserNotifications } from '@/services/notifications/notificationFeed';

const QUIET_MS = 500;

/** Calls back soon after the member's notifications have changed, or may have while nobody listened. */
export function useNotificationFeed(onChange: () => Promise<unknown>): void {
  const userId = useSessionOwnerId();
  const read = useEffectEvent(onChange);

  useEffect(() => {
    if (!userId) return undefined;
    const bursts = watchBursts(() => void read(), QUIET_MS, 5 * SECOND_MS);
    const stop = subscribeToUserNotifications(userId, bursts.touch, bursts.touch);
    return () => {
      bursts.cancel();
      stop();
    };
  }, [userId]);
}
