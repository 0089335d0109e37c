import { useEffect, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/** Add this to an effect's dependencies to run the effect after each return to the foreground. */
export function useForegroundRealtimeReconnect(): number {
  const [returns, setReturns] = useState(0);
  useEffect(() => subscribeToForegroundReturn(() => setReturns((count) => count + 1)), []);
  return returns;
}
