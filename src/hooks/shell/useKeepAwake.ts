import { useEffect } from 'react';

import { subscribeToAppState } from '@/platform/app/appState';
import { keepScreenOn } from '@/platform/app/keepAwake';

export function useKeepAwake(isWanted: boolean): void {
  useEffect(() => {
    if (!isWanted) return undefined;
    let release = keepScreenOn();
    // A browser lets the screen turn off again after its tab was hidden, so repeat the request on return.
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
