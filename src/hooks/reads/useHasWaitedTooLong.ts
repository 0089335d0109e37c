import { useEffect, useState } from 'react';

import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';

/** Returns true once a wait has lasted longer than the timeout. Resets when the wait ends. */
export function useHasWaitedTooLong(isWaiting: boolean, timeoutMs?: number): boolean {
  const [hasTimedOut, setHasTimedOut] = useState(false);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const cancel = startLoadingWatchdog(() => setHasTimedOut(true), { timeoutMs });
    return () => {
      cancel();
      setHasTimedOut(false);
    };
  }, [isWaiting, timeoutMs]);
  return hasTimedOut;
}
