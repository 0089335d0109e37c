import { useState } from 'react';

interface Dated {
  id: string;
  at: string;
}

/** The newest of what others wrote, once it came in while the list was open. */
export function useLatestArrival<Item extends Dated>(newest: Item | undefined): Item | undefined {
  const [openedAt] = useState(() => (newest ? Date.parse(newest.at) : Date.now()));
  return newest && Date.parse(newest.at) > openedAt ? newest : undefined;
}
