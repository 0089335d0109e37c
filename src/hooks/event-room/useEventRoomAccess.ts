import { raceTimeout } from '@/core/async/timeout';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { checkEventRoomAccess, type EventRoomAccess } from '@/services/event-room/roomAccess';
import { type EventRoomHeaderDetails, fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

const ACCESS_TIMEOUT_MS = 30 * SECOND_MS;

type Entry = { access: EventRoomAccess; header: EventRoomHeaderDetails | null };
type Answer = { ok: true; data: Entry } | { ok: false; error: Entry };
const UNANSWERED: Entry = { access: 'unavailable', header: null };

/** Loads the header together with the access, because the header decides which tab opens first. */
async function enter(eventId: string, viewerId: string | null): Promise<Entry> {
  const [access, header] = await Promise.all([
    checkEventRoomAccess(eventId, viewerId),
    fetchEventRoomHeaderDetails(eventId),
  ]);
  return { access, header };
}

/**
 * The component that calls this must have the value of `useRoomScope` as its `key`. The access is checked again while
 * the room is in view, because a guest can lose it. If a later check gets no response, the room stays open.
 */
export function useEventRoomAccess(eventId: string) {
  const viewerId = useSessionOwnerId();
  const isAuthReady = useAuthSessionStore(
    ({ session }) => session.isHydrated && session.resolution !== 'recovering',
  );
  const read = useScopedRead(
    `${eventId}:${isAuthReady}`,
    async (): Promise<Answer> => {
      // Don't ask before the session is known. The time limit still applies.
      const answer = isAuthReady ? enter(eventId, viewerId) : new Promise<Entry>(() => undefined);
      const entry = await raceTimeout(answer, ACCESS_TIMEOUT_MS, () => UNANSWERED);
      if (entry.access === 'unavailable') return { ok: false, error: entry };
      return { ok: true, data: { ...entry, header: entry.header ?? read.data?.header ?? null } };
    },
    { keepWithin: eventId, ...useWhileOpen() },
  );

  return { entry: read.data ?? read.error ?? null, retry: () => void read.reload() };
}
