/*
 * Keeps the trending place signals of one city, read under the city's key and reloaded every five
 * minutes. When disabled, the read gets a null key and the timer is cleared.
 */
import { useEffect } from 'react';

import { MINUTE_MS } from '@/core/time/durations';
import type { TrendingPlaceSignal } from '@/domain/map/lenses/signalEvents';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchTrendingPlaceSignals } from '@/services/map/trendingSignals';

const REFRESH_MS = 5 * MINUTE_MS;
/**
 * One shared array, so that renders without a value return the same reference and don't rerun
 * memos that depend on it.
 */
const NO_SIGNALS: TrendingPlaceSignal[] = [];

/** Trending places describe the last half hour, so they are reloaded while the map stays open. */
export function useTrendingSignals(cityKey: string, isEnabled: boolean): TrendingPlaceSignal[] {
  const { value, reload } = useScopedValue(isEnabled ? cityKey : null, () =>
    fetchTrendingPlaceSignals(cityKey),
  );

  useEffect(() => {
    if (!isEnabled) return undefined;
    const timer = setInterval(reload, REFRESH_MS);
    return () => clearInterval(timer);
  }, [isEnabled, reload]);

  return value ?? NO_SIGNALS;
}
