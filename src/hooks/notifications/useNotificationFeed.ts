import { useEffect, useEffectEvent } from 'react';

import { readAlong } from '@/core/realtime/readAlong';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { subscribeToUserNotifications } from '@/services/notifications/notificationFeed';

const PATIENCE = { quietMs: 500, longestMs: 5 * SECOND_MS };

/** Calls back for the first read, and soon after the member's notifications have changed. */
export function useNotificationFeed(onChange: () => Promise<unknown>): void {
  const userId = useSessionOwnerId();
  const read = useEffectEvent(onChange);

  useEffect(() => {
    if (!userId) return undefined;
    return readAlong(
      (onNews, onListening) => subscribeToUserNotifications(userId, onNews, onListening),
      () => void read(),
      PATIENCE,
    );
  }, [userId]);
}
