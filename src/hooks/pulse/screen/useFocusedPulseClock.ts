import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { MINUTE_MS } from '@/core/time/durations';
import { getAppState, subscribeToAppState } from '@/platform/app/appState';

const PULSE_TIME_REFRESH_INTERVAL_MS = MINUTE_MS;

/** The time for "live", "now" and "soon". It stands still while nobody is looking. */
export function useFocusedPulseClock(): number {
  const [nowMs, setNowMs] = useState(Date.now);

  useFocusEffect(
    useCallback(() => {
      function tick(appState = getAppState()) {
        if (appState === 'active') setNowMs(Date.now());
      }

      setNowMs(Date.now());
      const timer = setInterval(() => tick(), PULSE_TIME_REFRESH_INTERVAL_MS);
      const unsubscribe = subscribeToAppState(tick);
      return () => {
        clearInterval(timer);
        unsubscribe();
      };
    }, []),
  );

  return nowMs;
}
