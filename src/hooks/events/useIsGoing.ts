import { useEffect } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { useMyRsvpsStore } from '@/stores/events/useMyRsvpsStore';

export function useIsGoing(eventId: string): boolean {
  const userId = useAuthSessionStore(({ session }) => session.userId);
  useEffect(() => {
    if (userId) void useMyRsvpsStore.getState().hydrate();
  }, [userId]);
  return useMyRsvpsStore(({ goingIds }) => goingIds.includes(eventId));
}
