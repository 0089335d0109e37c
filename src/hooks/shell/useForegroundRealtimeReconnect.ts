import { useEffect, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Counts the returns to the foreground. Add this count to an effect's dependencies to run the effect after each return.
 */
export function useForegroundRealtimeReconnect(): number {
  const [returns, setReturns] = useState(0);
  useEffect(() => subscribeToForegroundReturn(() => setReturns((count) => count + 1)), []);
  return returns;
}
