import { useEffect, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/** Counts the returns to the foreground. An effect that lists it runs again after each one. */
export function useForegroundRealtimeReconnect(): number {
  const [returns, setReturns] = useState(0);
  useEffect(() => subscribeToForegroundReturn(() => setReturns((count) => count + 1)), []);
  return returns;
}
