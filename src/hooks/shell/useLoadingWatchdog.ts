import { useEffect, useEffectEvent } from 'react';

import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';

/** Calls back once if a period of loading outlasts the time-out. Only a new `subject` starts the period again. */
export function useLoadingWatchdog(
  active: boolean,
  onTimeout: () => void,
  { timeoutMs, subject }: { timeoutMs?: number; subject?: unknown } = {},
): void {
  const giveUp = useEffectEvent(onTimeout);
  const startWatch = useEffectEvent(() => startLoadingWatchdog(() => giveUp(), { timeoutMs }));

  useEffect(() => (active ? startWatch() : undefined), [active, subject]);
}
