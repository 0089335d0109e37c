import { useEffect, useRef } from 'react';

import { subscribeToRetryTimes } from '@/core/realtime/reconnection';

export function useRetryWhileFailed(hasFailed: boolean, retry: () => unknown): void {
  const latest = useRef(retry);
  useEffect(() => {
    latest.current = retry;
  });
  useEffect(() => (hasFailed ? subscribeToRetryTimes(() => void latest.current()) : undefined), [hasFailed]);
}
