import { useEffect, useEffectEvent } from 'react';

import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';

/** Calls back once if a period of loading outlasts the time-out. Nothing that happens meanwhile extends it. */
export function useLoadingWatchdog(
  active: boolean,
  onTimeout: () => void,
  options: { timeoutMs?: number } = {},
): void {
  const giveUp = useEffectEvent(onTimeout);
  const startWatch = useEffectEvent(() => startLoadingWatchdog(() => giveUp(), options));

  useEffect(() => (active ? startWatch() : undefined), [active]);
}
