import { useEffect } from 'react';

import { subscribeToAppState } from '@/platform/app/appState';
import { keepScreenOn } from '@/platform/app/keepAwake';

/** Keeps the screen on while the member watches, listens or broadcasts without touching it. */
export function useKeepAwake(isWanted: boolean): void {
  useEffect(() => {
    if (!isWanted) return undefined;
    let release = keepScreenOn();
    // A browser releases this when its tab is hidden, so request it again on return.
    const unsubscribe = subscribeToAppState((state) => {
      if (state !== 'active') return;
      release();
      release = keepScreenOn();
    });
    return () => {
      unsubscribe();
      release();
    };
  }, [isWanted]);
}
