import { useCallback, useEffect, useRef, useState } from 'react';

import { MINUTE_MS } from '@/core/time/durations';
import type { GlobeActivityStatus } from '@/domain/globe/cityActivity';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { getAppState, subscribeToAppState } from '@/platform/app/appState';
import { getKnownCityActivity, refreshGlobeCityActivity } from '@/services/globe/cityActivity';

const FRESH_FOR_MS = 5 * MINUTE_MS;

const freshUntil = () => (getKnownCityActivity().lastResult?.fetchedAt ?? -Infinity) + FRESH_FOR_MS;
const isInForeground = () => getAppState() !== 'background' && getAppState() !== 'inactive';
const pendingStatus = () => (getKnownCityActivity().lastResult ? 'refreshing' : 'loading');

function readState(status: GlobeActivityStatus) {
  const { lastResult, isMissing } = getKnownCityActivity();
  return {
    cityActivity: lastResult?.rows ?? null,
    lastVerifiedAt: lastResult?.fetchedAt ?? null,
    status: isMissing ? ('unavailable' as const) : status,
  };
}

export function useGlobeCityActivity(enabled: boolean) {
  const [state, setState] = useState(() => readState(freshUntil() > Date.now() ? 'ready' : 'idle'));
  const [retries, setRetries] = useState(0);
  const nextFetchAt = useRef(freshUntil());
  const retried = useRef(0);

  useEffect(() => {
    if (!enabled) return undefined;
    let isStopped = false;
    let isRunning = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    async function load() {
      isRunning = true;
      setState(readState(pendingStatus()));
      const succeeded = await refreshGlobeCityActivity();
      isRunning = false;
      if (isStopped) return;
      setState(readState(succeeded ? 'ready' : 'error'));
      nextFetchAt.current = Date.now() + FRESH_FOR_MS;
      loadWhenDue();
    }

    function loadWhenDue() {
      clearTimeout(timer);
      if (isRunning) return;
      // Another screen may have loaded the counts meanwhile, or found out that the backend has none.
      const { isMissing } = getKnownCityActivity();
      if (isMissing || freshUntil() > Date.now()) setState(readState('ready'));
      if (isMissing || !isInForeground()) return;

      const wait = nextFetchAt.current - Date.now();
      if (wait > 0) timer = setTimeout(loadWhenDue, wait);
      else void load();
    }

    nextFetchAt.current = retried.current === retries ? Math.max(nextFetchAt.current, freshUntil()) : 0;
    retried.current = retries;
    loadWhenDue();

    const unsubscribe = subscribeToAppState(loadWhenDue);
    return () => {
      isStopped = true;
      clearTimeout(timer);
      unsubscribe();
    };
  }, [enabled, retries]);

  const retry = useCallback(() => setRetries((count) => count + 1), []);
  useRetryWhileFailed(state.status === 'error', retry);
  return { ...state, retry };
}
