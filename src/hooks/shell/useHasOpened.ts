import { useState } from 'react';

/** True from the first opening on: a sheet costs nothing before it is asked for, and can still slide away. */
export function useHasOpened(isOpen: boolean): boolean {
  const [hasOpened, setHasOpened] = useState(isOpen);
  if (isOpen && !hasOpened) setHasOpened(true);
  return hasOpened;
}
