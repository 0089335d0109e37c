import { useState } from 'react';

/** Use this to mount a sheet when it first opens, and to keep it mounted for its closing animation. */
export function useHasOpened(isOpen: boolean): boolean {
  const [hasOpened, setHasOpened] = useState(isOpen);
  if (isOpen && !hasOpened) setHasOpened(true);
  return hasOpened;
}
