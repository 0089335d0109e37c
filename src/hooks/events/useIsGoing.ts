import { useEffect } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { useMyAnswersStore } from '@/stores/events/useMyAnswersStore';

/** Whether the signed-in member is going to the event. */
export function useIsGoing(eventId: string): boolean {
  const userId = useAuthSessionStore(({ session }) => session.userId);
  useEffect(() => {
    if (userId) void useMyAnswersStore.getState().hydrate();
  }, [userId]);
  return useMyAnswersStore(({ goingIds }) => goingIds.includes(eventId));
}
