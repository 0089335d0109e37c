import { useEffect, useState } from 'react';

import { raceTimeout } from '@/core/async/timeout';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { checkEventRoomAccess, type EventRoomAccess } from '@/services/event-room/roomAccess';
import { type EventRoomHeaderDetails, fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

const ACCESS_TIMEOUT_MS = 30 * SECOND_MS;

type Entry = { access: EventRoomAccess; header: EventRoomHeaderDetails | null };
const UNANSWERED: Entry = { access: 'unavailable', header: null };

/** The header is read with the answer, since it decides which tab the room opens on. */
async function enter(eventId: string, viewerId: string | null): Promise<Entry> {
  const [access, header] = await Promise.all([
    checkEventRoomAccess(eventId, viewerId),
    fetchEventRoomHeaderDetails(eventId),
  ]);
  return { access, header };
}

/** For a component keyed by `useRoomScope`. `entry` is null while the question is open. */
export function useEventRoomAccess(eventId: string) {
  const viewerId = useSessionOwnerId();
  const isAuthReady = useAuthSessionStore(
    ({ session }) => session.isHydrated && session.resolution !== 'recovering',
  );
  const [entry, setEntry] = useState<Entry | null>(null);
  const isOpen = entry === null;

  useEffect(() => {
    if (!isOpen) return undefined;
    let isWanted = true;
    // Nothing is asked before the session is known, but the limit runs all the same.
    const answer = isAuthReady ? enter(eventId, viewerId) : new Promise<Entry>(() => undefined);
    void raceTimeout(answer, ACCESS_TIMEOUT_MS, () => UNANSWERED).then(
      (result) => isWanted && setEntry(result),
    );
    return () => {
      isWanted = false;
    };
  }, [eventId, viewerId, isAuthReady, isOpen]);

  return { entry, retry: () => setEntry(null) };
}
