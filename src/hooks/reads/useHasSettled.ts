import { useState } from 'react';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

/**
 * Whether every part of a list has been answered once. Drawn one by one, they would move a row from under a finger, and
 * the button that was aimed at would be somebody else's. The rest doesn't wait forever for a part that is only awaited.
 */
export function useHasSettled(isLoading: boolean, isAwaited = false): boolean {
  const hasWaited = useHasWaitedTooLong(isAwaited);
  const isDone = !isLoading && (!isAwaited || hasWaited);
  const [hasSettled, setSettled] = useState(isDone);
  if (isDone && !hasSettled) setSettled(true);
  return hasSettled || isDone;
}
