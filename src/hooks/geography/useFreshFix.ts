import { useCallback, useSyncExternalStore } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { isFreshFixTime, LAST_KNOWN_POSITION_MAX_AGE_MS } from '@/services/geography/deviceLocation';

export function useFreshFix(observedAt: number | null, maxAgeMs = LAST_KNOWN_POSITION_MAX_AGE_MS): boolean {
  const subscribe = useCallback(
    (recheck: () => void) => {
      if (observedAt === null) return () => undefined;

      const timer = setTimeout(recheck, Math.max(0, observedAt + maxAgeMs + 1 - Date.now()));
      // Timers don't run in the background, so check again when the app returns.
      const unsubscribe = subscribeToForegroundReturn(recheck);
      return () => {
        clearTimeout(timer);
        unsubscribe();
      };
    },
    [observedAt, maxAgeMs],
  );
  return useSyncExternalStore(subscribe, () => isFreshFixTime(observedAt, Date.now(), maxAgeMs));
}
