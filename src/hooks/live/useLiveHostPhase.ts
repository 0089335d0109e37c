import { useCallback, useRef, useState } from 'react';

import { type LiveHostPhase, type LiveHostStep, moveLiveHost } from '@/domain/live/host/hostPhase';

/**
 * The phase of a live. `readPhase` and `move` always use the latest phase, even in callbacks from an earlier render.
 */
export function useLiveHostPhase() {
  const [phase, setPhase] = useState<LiveHostPhase>('idle');
  const latest = useRef(phase);
  const readPhase = useCallback(() => latest.current, []);

  /** Returns whether the step was possible in the current phase. */
  const move = useCallback((step: LiveHostStep): boolean => {
    const next = moveLiveHost(latest.current, step);
    if (next === latest.current) return false;
    latest.current = next;
    setPhase(next);
    return true;
  }, []);

  return { phase, readPhase, move };
}
