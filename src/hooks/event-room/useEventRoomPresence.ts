import { useCallback, useEffect, useRef, useState } from 'react';

import { EMPTY_PRESENCE } from '@/domain/event-room/presence';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useForegroundRealtimeReconnect } from '@/hooks/shell/useForegroundRealtimeReconnect';
import { type PresenceControls, subscribeEventRoomPresence } from '@/services/event-room/roomPresence';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const TYPING_START_DELAY_MS = 300;
const TYPING_STOP_DELAY_MS = 4000;

type Timer = ReturnType<typeof setTimeout>;
type Visit = { controls: PresenceControls; start?: Timer; stop?: Timer };

export function useEventRoomPresence(eventId: string) {
  const userId = useSessionOwnerId();
  const displayName = useProfileStore(({ profile }) => profile?.fanPassport.displayName);
  const foregroundReturns = useForegroundRealtimeReconnect();
  const [snapshot, setSnapshot] = useState(EMPTY_PRESENCE);
  const currentVisit = useRef<Visit>(undefined);

  useEffect(() => {
    const visit: Visit = { controls: subscribeEventRoomPresence(eventId, userId, setSnapshot) };
    visit.controls.setDisplayName(displayName);
    currentVisit.current = visit;
    return () => {
      currentVisit.current = undefined;
      clearTimeout(visit.start);
      clearTimeout(visit.stop);
      visit.controls.unsubscribe();
    };
  }, [eventId, userId, displayName, foregroundReturns]);

  const setTyping = useCallback((isTyping: boolean) => {
    const visit = currentVisit.current;
    if (!visit) return;
    clearTimeout(visit.start);
    if (!isTyping) {
      clearTimeout(visit.stop);
      visit.controls.setTyping(false);
      return;
    }
    visit.start = setTimeout(() => {
      visit.controls.setTyping(true);
      clearTimeout(visit.stop);
      visit.stop = setTimeout(() => visit.controls.setTyping(false), TYPING_STOP_DELAY_MS);
    }, TYPING_START_DELAY_MS);
  }, []);

  return { ...snapshot, setTyping };
}
