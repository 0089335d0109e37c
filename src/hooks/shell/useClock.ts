import { useEffect, useState } from 'react';

import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

export function useClock(): number {
  const [nowMs, setNowMs] = useState(currentTime);
  useEffect(() => subscribeToMinuteTicks(() => setNowMs(currentTime())), []);
  return nowMs;
}
