/*
 * Loads the places and events inside the map's bounds and shows the places page by page. A key
 * made of scope, bounds, refresh token and retry count identifies a request, and a new key starts
 * a read after a short pause. Rows are tied to the scope and status to the key. So after a pan,
 * the old rows stay visible while the status is already `loading`.
 */
import { useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';

import { CACHE_TTL } from '@/core/cache/cacheKeys';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { ViewportSummary } from '@/domain/map/data/coverageFunnel';
import type { MapDataStatus } from '@/domain/map/data/foundationScope';
import { type MapBounds, mapBoundsToStableKey } from '@/domain/map/mapGeometry';
import { mergeWatchPlaceBrowseRowsById } from '@/domain/places/sameAddressGroups';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { fetchViewportMapEntities } from '@/services/map/viewportEntities';

type Held = { scope: string; places: WatchPlace[]; events: DiscoveryEvent[]; summary: ViewportSummary };

type ViewportRequest = {
  /** Identifies the member and the city that home shows. */
  scope: string;
  /** Null while no rows are needed. */
  bounds: MapBounds | null;
  zoom: number;
  refreshToken: number;
};

const SETTLE_MS = 200;

const NOTHING: Held = {
  scope: '',
  places: [],
  events: [],
  summary: {
    source: 'none',
    pages: 0,
    truncated: { places: false, events: false },
    totals: { places: null, events: null },
  },
};

export function useViewportEntities({ scope, bounds, zoom, refreshToken }: ViewportRequest) {
  const [held, setHeld] = useState(NOTHING);
  const [load, setLoad] = useState<{ key: string; status: MapDataStatus } | null>(null);
  const completed = useRef({ key: '', at: 0 });
  const [retries, retry] = useReducer((count: number) => count + 1, 0);
  // Null bounds give a null key, which means no read and a null status. A retry raises the count,
  // which changes the key and so runs the effect again.
  const key = bounds && `${scope}:${mapBoundsToStableKey(bounds)}:${refreshToken}:${retries}`;

  const read = useEffectEvent(async (requestKey: string, isCancelled: () => boolean) => {
    if (!bounds) return;
    // The first pages replace the previous area's rows. So if the member pans back, that area must be read again.
    completed.current = { key: '', at: 0 };
    // Starts empty for each read, so the first page replaces the old places and later pages add to
    // it. Two pages of 50 and 30 different places show 50 and then 80.
    let places: WatchPlace[] = [];
    function onPlaces(page: WatchPlace[]) {
      places = mergeWatchPlaceBrowseRowsById(places, page);
      // Within one scope, the earlier events and summary stay until the full answer arrives. With
      // another scope, they start from `NOTHING`, so one member's or city's rows don't mix with
      // the next.
      setHeld((last) => ({ ...(last.scope === scope ? last : NOTHING), scope, places }));
    }

    try {
      const answer = await fetchViewportMapEntities({ bbox: bounds, zoom, isCancelled, onPlaces });
      // Without an answer, neither the status nor `completed` is set, so this key can be read
      // again.
      if (!answer) return;
      completed.current = { key: requestKey, at: Date.now() };
      setHeld({ scope, places, ...answer });
      setLoad({ key: requestKey, status: 'ready' });
    } catch {
      // A cancelled read stays silent, since its key is no longer the current one.
      if (!isCancelled()) setLoad({ key: requestKey, status: 'error' });
    }
  });

  useEffect(() => {
    const last = completed.current;
    // Suppose area A is complete and the member pans to B and back within 200 ms. The timer for B
    // is cleared before `read` resets `completed`, so A is not requested again.
    if (!key || (last.key === key && Date.now() - last.at <= CACHE_TTL.map)) return undefined;

    let isCancelled = false;
    const timer = setTimeout(() => void read(key, () => isCancelled), SETTLE_MS);
    return () => {
      isCancelled = true;
      clearTimeout(timer);
    };
  }, [key]);

  // The outcome counts only for its own key. In the render where the key changes, the status is
  // therefore `loading` at once, without an extra state update.
  const status: MapDataStatus = load?.key === key ? load.status : 'loading';
  useRetryWhileFailed(status === 'error', retry);
  return { ...(held.scope === scope ? held : NOTHING), status: key ? status : null };
}
