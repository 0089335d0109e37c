import { useCallback, useEffect, useRef, useState } from 'react';

import { trimToEmpty } from '@/core/text/trim';
import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import {
  buildCityListingsCacheKey,
  type CityListings,
  getCityListings,
  peekCityListings,
} from '@/services/hospitality/cityListings';

type Held = { key: string; events: HospitalityEvent[]; loadError: string | null };

const NO_LISTINGS: HospitalityEvent[] = [];

/** A failed load keeps the listings that are on show. */
function settle(held: Held | null, key: string, result: CityListings): Held {
  if (result.ok) return { key, events: result.data, loadError: null };
  return { key, events: held?.key === key ? held.events : NO_LISTINGS, loadError: result.error.message };
}

export function useHospitalityEvents(givenCityKey: string | null | undefined) {
  const cityKey = trimToEmpty(givenCityKey);
  const viewerId = useSessionOwnerId();
  const key = buildCityListingsCacheKey(viewerId, cityKey);
  const [held, setHeld] = useState(() => {
    const cached = peekCityListings(viewerId, cityKey);
    return cached ? settle(null, key, cached) : null;
  });
  const newestLoad = useRef<symbol>(undefined);

  const load = useCallback(
    async (forceRefresh: boolean) => {
      const request = (newestLoad.current = Symbol());
      if (!cityKey) return;
      const show = (result: CityListings) => {
        if (newestLoad.current === request) setHeld((shown) => settle(shown, key, result));
      };
      show(await getCityListings(viewerId, cityKey, { forceRefresh, onBackgroundRefresh: show }));
    },
    [key, viewerId, cityKey],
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
