import { useEffect, useRef } from 'react';

import { subscribeToRetryTimes } from '@/core/realtime/reconnection';

/** Retries automatically while a read has failed, for example once the connection is back. */
export function useRetryWhileFailed(hasFailed: boolean, retry: () => unknown): void {
  const latest = useRef(retry);
  useEffect(() => {
    latest.current = retry;
  });
  useEffect(() => (hasFailed ? subscribeToRetryTimes(() => void latest.current()) : undefined), [hasFailed]);
}
