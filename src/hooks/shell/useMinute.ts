import { startTransition, useEffect, useState } from 'react';

import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

export function useMinute(isInView: boolean): number {
  const [now, setNow] = useState(currentTime);
  useEffect(() => {
    if (!isInView) return undefined;
    // A new minute can change a whole screen. Draw it in the background, so that a slow phone still reacts to presses.
    const read = () => startTransition(() => setNow(currentTime()));
    read();
    return subscribeToMinuteTicks(read);
  }, [isInView]);
  return now;
}
