import { useState } from 'react';

import { currentTime } from '@/core/time/clock';

interface Dated {
  id: string;
  at: string;
}

export function useLatestArrival<Item extends Dated>(newest: Item | undefined): Item | undefined {
  const [openedAt] = useState(() => (newest ? Date.parse(newest.at) : currentTime()));
  return newest && Date.parse(newest.at) > openedAt ? newest : undefined;
}
