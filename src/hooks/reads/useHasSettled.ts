import { useState } from 'react';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

/**
 * Whether all parts of a list have loaded once. Showing each part as it arrives would move the rows, and a tap could
 * hit the wrong one. Parts in `isAwaited` have a time limit, so that they can't block the rest.
 */
export function useHasSettled(isLoading: boolean, isAwaited = false): boolean {
  const hasWaited = useHasWaitedTooLong(isAwaited);
  const isDone = !isLoading && (!isAwaited || hasWaited);
  const [hasSettled, setSettled] = useState(isDone);
  if (isDone && !hasSettled) setSettled(true);
  return hasSettled || isDone;
}
