import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import {
  beginEventRoomCacheWrite,
  type EventRoomResource,
  invalidateEventRoomResource,
  isEventRoomCacheFresh,
  readEventRoomCache,
  shareEventRoomInflight,
  writeEventRoomCache,
} from '@/core/cache/eventRoomCache';
import { type ScopedReadOptions, useScopedRead } from '@/hooks/reads/useScopedRead';

import { recheckRoomOnRefusal } from './recheckRoomOnRefusal';

type Answer<T> = { list: T; isPartial: boolean };

export function useRoomResource<T>(
  eventId: string,
  resource: EventRoomResource,
  load: (eventId: string) => Promise<BackendResult<T>>,
  options?: Pick<ScopedReadOptions<Answer<T>>, 'isInView' | 'reloadOn'>,
) {
  function peek(): Answer<T> | null {
    const cached = readEventRoomCache<T>(eventId, resource);
    return cached && { list: cached.data, isPartial: false };
  }

  async function read(isReload: boolean): Promise<BackendResult<Answer<T>>> {
    // Also forget a read that is still running, because it may have begun before the change that caused this reload.
    if (isReload) invalidateEventRoomResource(eventId, resource);
    const cached = isEventRoomCacheFresh(eventId, resource) && peek();
    if (cached) return createBackendSuccess(cached);

    const token = beginEventRoomCacheWrite(eventId, resource);
    const result = await shareEventRoomInflight(eventId, resource, () => load(eventId));
    if (!result.ok) return recheckRoomOnRefusal(result);
    const isPartial = result.sourceStatus !== 'backend';
    if (!isPartial) writeEventRoomCache(eventId, resource, result.data, token);
    return createBackendSuccess({ list: result.data, isPartial });
  }

  const { data, error, status, reload, change } = useScopedRead(
    `${resource}:${eventId}`,
    ({ isReload }) => read(isReload),
    { ...options, peek },
  );
  return {
    data: data?.list ?? null,
    failure: error?.userMessage ?? null,
    isPartial: data?.isPartial ?? false,
    isLoading: status === 'loading',
    isRefreshing: status === 'refreshing',
    refresh: reload,
    apply(update: (list: T) => T) {
      change((last) => ({ ...last, list: update(last.list) }));
      void reload();
    },
  };
}
