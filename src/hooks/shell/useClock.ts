import { useEffect, useState } from 'react';

import { SECOND_MS } from '@/core/time/durations';

const TICK_MS = 30 * SECOND_MS;

/** The time, to the half minute, by which things start and end on screen. */
export function useClock(): number {
  const [nowMs, setNowMs] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNowMs(Date.now()), TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return nowMs;
}
