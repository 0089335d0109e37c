import { useEffect, useState } from 'react';

import { type FestivalSession, withSaved } from '@/domain/festivals/festivalSession';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useForegroundRealtimeReconnect } from '@/hooks/shell/useForegroundRealtimeReconnect';
import {
  type FestivalScheduleResult,
  fetchFestivalSessionsForParent,
  onFestivalSessionSaved,
} from '@/services/festivals/festivalSchedule';
import { festivalScheduleCacheKey, readScheduleCopy } from '@/services/festivals/scheduleCopy';

const NO_SESSIONS: FestivalSession[] = [];

type Held = FestivalScheduleResult & { key: string };

export type FestivalSchedule = ReturnType<typeof useFestivalScheduleSessions>;

/** The viewer's programme: the device's copy at once, then the backend's. It follows a save made on any screen. */
export function useFestivalScheduleSessions(parentEventId: string | null | undefined) {
  const userId = useSessionOwnerId();
  const key = parentEventId ? festivalScheduleCacheKey(parentEventId, userId) : null;
  const [held, setHeld] = useState<Held | null>(null);
  const [attempt, setAttempt] = useState(0);
  // Sets are moved and cancelled during the day, while the app waits in a pocket.
  const foregroundReturns = useForegroundRealtimeReconnect();

  useEffect(() => {
    if (!parentEventId || !key) return undefined;
    let isWanted = true;
    void readScheduleCopy(key).then((sessions) => {
      if (isWanted && sessions)
        setHeld((shown) => (shown?.key === key ? shown : { key, sessions, fromCache: true }));
    });
    void fetchFestivalSessionsForParent({ parentEventId, userId }).then(
      (result) => isWanted && setHeld({ ...result, key }),
    );
    const unsubscribe = onFestivalSessionSaved((change) =>
      setHeld((shown) =>
        shown?.key === change.key
          ? { ...shown, sessions: withSaved(shown.sessions, change.sessionId, change.saved) }
          : shown,
      ),
    );
    return () => {
      isWanted = false;
      unsubscribe();
    };
  }, [parentEventId, userId, key, attempt, foregroundReturns]);

  const current = held?.key === key ? held : null;
  return {
    sessions: current?.sessions ?? NO_SESSIONS,
    fromCache: current?.fromCache ?? false,
    error: current?.error ?? null,
    loading: key !== null && !current,
    retry() {
      setHeld(null);
      setAttempt((count) => count + 1);
    },
  };
}
