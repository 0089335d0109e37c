import { createInFlight } from '@/core/async/inFlight';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getCached, invalidateCache, setCached } from '@/core/cache/appDataCache';
import { getAuthAccountGeneration } from '@/core/session/sessionStore';
import { MINUTE_MS } from '@/core/time/durations';
import type { CuratedList, CuratedListEventItem, CuratedListVenueItem } from '@/domain/curated/curatedList';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchCuratedListItems, fetchCuratedListVenueItems } from '@/services/curated/curatedListItems';
import { fetchCuratedListById } from '@/services/curated/curatedLists';

import { withCuratedDeadline } from './curatedDeadline';
import { announceCuratedListChange, CURATED_LIST_CHANGES } from './curatedListChanges';

export type CuratedListDetail = {
  /** Null if the list doesn't exist or the viewer may not see it. */
  list: CuratedList | null;
  items: CuratedListEventItem[];
  venueItems: CuratedListVenueItem[];
};

const CURATED_DETAIL_CACHE_TTL_MS = 10 * MINUTE_MS;
const running = createInFlight<BackendResult<CuratedListDetail>>();
const keyOf = (listId: string) => `curated-list:${listId}`;

async function readDetail(listId: string): Promise<BackendResult<CuratedListDetail>> {
  const [list, items, venueItems] = await Promise.all([
    withCuratedDeadline(fetchCuratedListById(listId)),
    withCuratedDeadline(fetchCuratedListItems(listId)),
    withCuratedDeadline(fetchCuratedListVenueItems(listId)),
  ]);
  if (!list.ok) return list;
  if (!items.ok) return items;
  if (!venueItems.ok) return venueItems;
  const detail = { list: list.data, items: items.data, venueItems: venueItems.data };
  // Cache only published lists, because they look the same to everybody.
  if (list.data?.publishedAt && !list.data.isHidden)
    setCached(keyOf(listId), detail, CURATED_DETAIL_CACHE_TTL_MS);
  else invalidateCache(keyOf(listId));
  return createBackendSuccess(detail);
}

/**
 * Reads that start at the same time share one request. A reload sends a new request, because the running one may have
 * begun before the list was changed.
 */
function shareDetail(listId: string, isReload = false) {
  const key = `${getAuthAccountGeneration()}:${listId}`;
  if (isReload) running.forget(key);
  return running.run(key, () => readDetail(listId));
}

export function prefetchCuratedListDetail(listId: string): void {
  if (!getCached(keyOf(listId))) void shareDetail(listId);
}

export function invalidateCuratedListDetail(listId: string): void {
  invalidateCache(keyOf(listId));
  announceCuratedListChange();
}

export function useCuratedListDetail(listId: string) {
  return useScopedRead(listId, ({ isReload }) => shareDetail(listId, isReload), {
    peek: () => getCached<CuratedListDetail>(keyOf(listId)),
    ...useWhileOpen(CURATED_LIST_CHANGES),
  });
}
