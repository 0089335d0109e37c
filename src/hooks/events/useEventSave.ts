import { useCallback, useEffect } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { selectIsEventSaved, useSavedEventsStore } from '@/stores/events/useSavedEventsStore';

/** The caller must ask guests to sign in first, and show errors. */
export function useEventSave(eventId: string) {
  const userId = useAuthSessionStore(({ session }) => session.userId);
  const isSaved = useSavedEventsStore((state) => selectIsEventSaved(state, eventId));

  useEffect(() => {
    if (userId) void useSavedEventsStore.getState().hydrate();
  }, [userId]);

  const toggleSave = useCallback(() => {
    const store = useSavedEventsStore.getState();
    return store.setSaved(eventId, !selectIsEventSaved(store, eventId));
  }, [eventId]);

  return { isSaved, toggleSave };
}
