import { useCallback, useRef, useState } from 'react';

import { type LiveHostPhase, type LiveHostStep, moveLiveHost } from '@/domain/live/host/hostPhase';

/** `readPhase` and `move` use the latest phase, even in callbacks from an earlier render. */
export function useLiveHostPhase() {
  const [phase, setPhase] = useState<LiveHostPhase>('idle');
  const latest = useRef(phase);
  const readPhase = useCallback(() => latest.current, []);

  const move = useCallback((step: LiveHostStep): boolean => {
    const next = moveLiveHost(latest.current, step);
    if (next === latest.current) return false;
    latest.current = next;
    setPhase(next);
    return true;
  }, []);

  return { phase, readPhase, move };
}
