import { useState } from 'react';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

/**
 * Returns true once all parts of a list have loaded, and stays true. Showing each part as it arrives would move the rows,
 * and a tap could hit the wrong row. `isAwaited` is for less important parts, for which the list waits only a limited
 * time.
 */
export function useHasSettled(isLoading: boolean, isAwaited = false): boolean {
  const hasWaited = useHasWaitedTooLong(isAwaited);
  const isDone = !isLoading && (!isAwaited || hasWaited);
  const [hasSettled, setSettled] = useState(isDone);
  if (isDone && !hasSettled) setSettled(true);
  return hasSettled || isDone;
}
