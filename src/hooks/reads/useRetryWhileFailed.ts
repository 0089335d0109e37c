import { useEffect, useRef } from 'react';

import { subscribeToReconnection } from '@/core/realtime/reconnection';

/** Tries again by itself what could not be read, so that nobody has to press for it once the connection is back. */
export function useRetryWhileFailed(hasFailed: boolean, retry: () => unknown): void {
  const latest = useRef(retry);
  useEffect(() => {
    latest.current = retry;
  });
  useEffect(
    () => (hasFailed ? subscribeToReconnection(() => void latest.current()) : undefined),
    [hasFailed],
  );
}
