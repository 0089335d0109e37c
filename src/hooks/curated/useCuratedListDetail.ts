import { createEmitter } from '@/core/async/emitter';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getCached, invalidateCache, setCached } from '@/core/cache/appDataCache';
import { MINUTE_MS } from '@/core/time/durations';
import type { CuratedList, CuratedListEventItem, CuratedListVenueItem } from '@/domain/curated/curatedList';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratedListItems, fetchCuratedListVenueItems } from '@/services/curated/curatedListItems';
import { fetchCuratedListById } from '@/services/curated/curatedLists';

export type CuratedListDetail = {
  /** Null when there is no such list, or none that the viewer may see. */
  list: CuratedList | null;
  items: CuratedListEventItem[];
  venueItems: CuratedListVenueItem[];
};

const CURATED_DETAIL_CACHE_TTL_MS = 10 * MINUTE_MS;
const changes = createEmitter();
const keyOf = (listId: string) => `curated-list:${listId}`;

async function readDetail(listId: string): Promise<BackendResult<CuratedListDetail>> {
  const [list, items, venueItems] = await Promise.all([
    fetchCuratedListById(listId),
    fetchCuratedListItems(listId),
    fetchCuratedListVenueItems(listId),
  ]);
  if (!list.ok) return list;
  if (!items.ok) return items;
  if (!venueItems.ok) return venueItems;
  const detail = { list: list.data, items: items.data, venueItems: venueItems.data };
  // A published list is the same for everybody. A draft is only its curator's, and is never kept.
  if (list.data?.publishedAt) setCached(keyOf(listId), detail, CURATED_DETAIL_CACHE_TTL_MS);
  else invalidateCache(keyOf(listId));
  return createBackendSuccess(detail);
}

/** Reads a list ahead, as somebody is about to open it. */
export function prefetchCuratedListDetail(listId: string): void {
  if (!getCached(keyOf(listId))) void readDetail(listId);
}

/** After a change to a list: whoever shows it reads it again. */
export function invalidateCuratedListDetail(listId: string): void {
  invalidateCache(keyOf(listId));
  changes.emit();
}

const READ_AGAIN = [changes.subscribe];

export function useCuratedListDetail(listId: string) {
  return useScopedRead(listId, () => readDetail(listId), {
    peek: () => getCached<CuratedListDetail>(keyOf(listId)),
    again: READ_AGAIN,
  });
}
