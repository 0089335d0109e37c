import { useEffect, useState } from 'react';

import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';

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
