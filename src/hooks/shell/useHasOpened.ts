import { useState } from 'react';

/**
 * True once a sheet has been opened. So the sheet isn't mounted before it is needed, and stays mounted for its closing
 * animation.
 */
export function useHasOpened(isOpen: boolean): boolean {
  const [hasOpened, setHasOpened] = useState(isOpen);
  if (isOpen && !hasOpened) setHasOpened(true);
  return hasOpened;
}
