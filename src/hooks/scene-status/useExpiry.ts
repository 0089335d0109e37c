import { useEffect, useEffectEvent } from 'react';

import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';

export function useExpiry(times: readonly string[], onExpire: () => void): void {
  const earliest = Math.min(...times.map((time) => parseInstant(time) ?? 0));
  const expire = useEffectEvent(onExpire);

  useEffect(() => {
    if (earliest === Infinity) return undefined;
    const timer = setTimeout(expire, Math.max(earliest - currentTime(), 0));
    return () => clearTimeout(timer);
  }, [earliest]);
}
