import { useEffect, useState } from 'react';

import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

export function useMinute(isInView: boolean): number {
  const [now, setNow] = useState(currentTime);
  useEffect(() => {
    if (!isInView) return undefined;
    const read = () => setNow(currentTime());
    read();
    return subscribeToMinuteTicks(read);
  }, [isInView]);
  return now;
}
