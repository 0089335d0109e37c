import { useEffect, useEffectEvent } from 'react';

import { watchBursts } from '@/core/async/burst';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { subscribeToUserNotifications } from '@/services/notifications/notificationFeed';

const QUIET_MS = 500;
/** Where no live connection can be had, the notifications are read without one. */
const LONGEST_SILENCE_MS = 5 * SECOND_MS;

/**
 * Calls back once it listens, so that a first read needs no call of its own, and then soon after the member's
 * notifications have changed, or may have while nobody listened.
 */
export function useNotificationFeed(onChange: () => Promise<unknown>): void {
  const userId = useSessionOwnerId();
  const read = useEffectEvent(onChange);

  useEffect(() => {
    if (!userId) return undefined;
    const bursts = watchBursts(() => void read(), QUIET_MS, 5 * SECOND_MS);
    const silence = setTimeout(bursts.touch, LONGEST_SILENCE_MS);
    const stop = subscribeToUserNotifications(userId, bursts.touch, () => {
      clearTimeout(silence);
      bursts.touch();
    });
    return () => {
      clearTimeout(silence);
      bursts.cancel();
      stop();
    };
  }, [userId]);
}
