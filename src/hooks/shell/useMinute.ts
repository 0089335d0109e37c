import { useEffect, useState } from 'react';

import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

/** The time, read again each minute while the screen is in view, and when it comes back into view. */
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
