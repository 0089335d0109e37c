import { useState } from 'react';

/**
 * Whether every part of a list has been answered once. Drawn one by one, they would move a row from under a finger, and
 * the button that was aimed at would be somebody else's.
 */
export function useHasSettled(isLoading: boolean): boolean {
  const [hasSettled, setSettled] = useState(!isLoading);
  if (!isLoading && !hasSettled) setSettled(true);
  return hasSettled || !isLoading;
}
