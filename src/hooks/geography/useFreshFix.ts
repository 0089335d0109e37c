import { useCallback, useSyncExternalStore } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { isFreshFixTime, LAST_KNOWN_POSITION_MAX_AGE_MS } from '@/services/geography/deviceLocation';

/** Whether a position observed at that time still counts. Redraws at the moment it stops counting. */
export function useFreshFix(observedAt: number | null): boolean {
  const subscribe = useCallback(
    (recheck: () => void) => {
      if (observedAt === null) return () => undefined;

      const timer = setTimeout(recheck, observedAt + LAST_KNOWN_POSITION_MAX_AGE_MS + 1 - Date.now());
      const unsubscribe = subscribeToForegroundReturn(recheck);
      return () => {
        clearTimeout(timer);
        unsubscribe();
      };
    },
    [observedAt],
  );
  return useSyncExternalStore(subscribe, () => isFreshFixTime(observedAt));
}
