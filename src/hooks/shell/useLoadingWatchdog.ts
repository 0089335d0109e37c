import { useEffect, useEffectEvent } from 'react';

import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';

/** Calls `onTimeout` if `active` stays true for too long. A new `subject` restarts the timer. */
export function useLoadingWatchdog(
  active: boolean,
  onTimeout: () => void,
  { timeoutMs, subject }: { timeoutMs?: number; subject?: unknown } = {},
): void {
  const giveUp = useEffectEvent(onTimeout);
  const startWatch = useEffectEvent(() => startLoadingWatchdog(() => giveUp(), { timeoutMs }));

  useEffect(() => (active ? startWatch() : undefined), [active, subject]);
}
