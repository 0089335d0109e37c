/*
 * Reloads the notifications of the signed-in member when the backend reports news. The
 * subscription follows the member's id, and nothing is subscribed without one.
 */
import { useEffect, useEffectEvent } from 'react';

import { reloadOnChanges } from '@/core/realtime/reloadOnChanges';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { subscribeToUserNotifications } from '@/services/notifications/notificationFeed';

const PATIENCE = { quietMs: 500, longestMs: 5 * SECOND_MS };

export function useNotificationFeed(onChange: () => Promise<unknown>): void {
  const userId = useSessionOwnerId();
  // Calls the newest `onChange` without making it a dependency, so a new callback doesn't restart
  // the subscription.
  const read = useEffectEvent(onChange);

  useEffect(() => {
    if (!userId) return undefined;
    // The returned function is the effect's cleanup, which ends the old subscription when the
    // member changes.
    return reloadOnChanges(
      (onNews, onListening) => subscribeToUserNotifications(userId, onNews, onListening),
      () => void read(),
      PATIENCE,
    );
  }, [userId]);
}
