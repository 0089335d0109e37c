import { useEffect } from 'react';

import { scheduleIdleWork } from '@/core/async/idleWork';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { runInboxUpkeep } from '@/services/notifications/inboxUpkeep';
import { useNotificationUnreadCountStore } from '@/stores/notifications/useNotificationUnreadCountStore';

import { useNotificationFeed } from './useNotificationFeed';

/** While the inbox is open, the inbox sets the count. */
export function usePersonalUnreadNotificationBadgeCount(): number {
  const userId = useSessionOwnerId();
  const { recallCount, refreshCount } = useNotificationUnreadCountStore.getState();
  useNotificationFeed(refreshCount);

  useEffect(() => {
    if (!userId) return undefined;
    return scheduleIdleWork(() => {
      void recallCount();
      void runInboxUpkeep();
    });
  }, [recallCount, userId]);
  return useNotificationUnreadCountStore(({ count }) => count);
}
