import { useState } from 'react';

/** The sheet isn't mounted before it is needed, and stays mounted for its closing animation. */
export function useHasOpened(isOpen: boolean): boolean {
  const [hasOpened, setHasOpened] = useState(isOpen);
  if (isOpen && !hasOpened) setHasOpened(true);
  return hasOpened;
}
