import { useCallback, useEffect, useRef, useState } from 'react';

import type { BackendResult } from '@/core/backend/result';
import { getCached, getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { trimToEmpty } from '@/core/text/trim';
import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import {
  fetchHospitalityEventsForCity,
  HOSPITALITY_PAGE_SIZE,
} from '@/services/hospitality/hospitalityEvents';

type Listings = BackendResult<HospitalityEvent[]>;
type Held = { key: string; events: HospitalityEvent[]; loadError: string | null };

const NO_LISTINGS: HospitalityEvent[] = [];

/** A failed load keeps the listings that are on show. */
function settle(held: Held | null, key: string, result: Listings): Held {
  if (result.ok) return { key, events: result.data, loadError: null };
  return { key, events: held?.key === key ? held.events : NO_LISTINGS, loadError: result.error.message };
}

export function useHospitalityEvents(givenCityKey: string | null | undefined) {
  const cityKey = trimToEmpty(givenCityKey);
  const key = `events:hospitality:${JSON.stringify([useSessionOwnerId(), cityKey, HOSPITALITY_PAGE_SIZE, 0])}`;
  const [held, setHeld] = useState(() => {
    const cached = getCached<Listings>(key);
    return cached ? settle(null, key, cached) : null;
  });
  const newestLoad = useRef<symbol>(undefined);

  const load = useCallback(
    async (forceRefresh: boolean) => {
      const request = (newestLoad.current = Symbol());
      if (!cityKey) return;
      const show = (result: Listings) => {
        if (newestLoad.current === request) setHeld((shown) => settle(shown, key, result));
      };

      const startedAt = Date.now();
      const { data, ...origin } = await getOrFetch(
        key,
        () => fetchHospitalityEventsForCity({ cityKey, forceRefresh }),
        {
          ttlMs: CACHE_TTL.events,
          staleTtlMs: 4 * CACHE_TTL.events,
          forceRefresh,
          shouldCache: (result) => result.ok,
          onBackgroundRefresh: show,
        },
      );
      logPerfMetric('hospitality_discovery_read', {
        ...origin,
        cityKey,
        durationMs: Date.now() - startedAt,
        rowCount: data.ok ? data.data.length : 0,
      });
      show(data);
    },
    [key, cityKey],
  );

  useEffect(() => {
    void load(false);
  }, [load]);

  const current = held?.key === key ? held : null;
  return {
    events: current?.events ?? NO_LISTINGS,
    isLoading: cityKey !== '' && !current,
    loadError: current?.loadError ?? null,
    refresh: useCallback(() => load(true), [load]),
  };
}
