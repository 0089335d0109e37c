import { useEffect } from 'react';

import { scheduleIdleWork } from '@/core/async/idleWork';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useNotificationUnreadCountStore } from '@/stores/notifications/useNotificationUnreadCountStore';

import { useNotificationFeed } from './useNotificationFeed';

/** The last known count at once, then the backend's, and the inbox's own while that is open. */
export function usePersonalUnreadNotificationBadgeCount(): number {
  const userId = useSessionOwnerId();
  const { refreshCount } = useNotificationUnreadCountStore.getState();
  useNotificationFeed(refreshCount);

  useEffect(() => (userId ? scheduleIdleWork(() => void refreshCount()) : undefined), [refreshCount, userId]);
  return useNotificationUnreadCountStore(({ count }) => count);
}
