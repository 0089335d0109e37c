import { useEffect, useState } from 'react';

import { currentTime } from '@/core/time/clock';
import { SECOND_MS } from '@/core/time/durations';

const TICK_MS = 30 * SECOND_MS;

export function useClock(): number {
  const [nowMs, setNowMs] = useState(currentTime);
  useEffect(() => {
    const timer = setInterval(() => setNowMs(currentTime()), TICK_MS);
    return () => clearInterval(timer);
  }, []);
  return nowMs;
}
