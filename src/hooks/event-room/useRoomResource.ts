import { useCallback, useEffect, useRef, useState } from 'react';

import type { BackendResult } from '@/core/backend/result';
import {
  beginEventRoomCacheWrite,
  type EventRoomResource,
  invalidateEventRoomResource,
  isEventRoomCacheFresh,
  readEventRoomCache,
  shareEventRoomInflight,
  writeEventRoomCache,
} from '@/core/cache/eventRoomCache';
import { captureAccount } from '@/core/session/account';

/** `afterMutation` also refuses to share a read that began before the change. */
type RefreshOptions = { force?: boolean; afterMutation?: boolean };

type ResourceState<T> = {
  data: T | null;
  /** The user message of the last read, when it failed. `data` is then the earlier read's. */
  failure: string | null;
  isPartial: boolean;
};

const settled = <T>(data: T | null): ResourceState<T> => ({
  data,
  failure: null,
  isPartial: false,
});

/** One cached list of a room, for a component keyed by `useRoomScope`. Only a complete read is cached. */
export function useRoomResource<T>(
  eventId: string,
  resource: EventRoomResource,
  load: (eventId: string) => Promise<BackendResult<T>>,
) {
  const [state, setState] = useState(() =>
    settled<T>(readEventRoomCache<T>(eventId, resource)?.data ?? null),
  );
  const newestRequest = useRef<symbol>(undefined);

  /** Answers whether the list is current afterwards. */
  const refresh = useCallback(
    ({ force, afterMutation }: RefreshOptions = {}): Promise<boolean> => {
      if (afterMutation) invalidateEventRoomResource(eventId, resource);
      if (!force && isEventRoomCacheFresh(eventId, resource)) return Promise.resolve(true);

      const request = (newestRequest.current = Symbol());
      const account = captureAccount();
      const token = beginEventRoomCacheWrite(eventId, resource);
      return shareEventRoomInflight(eventId, resource, () => load(eventId)).then((result) => {
        if (!account.isCurrent()) return false;
        if (newestRequest.current !== request) return result.ok;

        if (!result.ok) {
          invalidateEventRoomResource(eventId, resource);
          setState(({ data }) => ({ ...settled(data), failure: result.error.userMessage }));
          return false;
        }
        const isPartial = result.sourceStatus !== 'backend';
        if (!isPartial) writeEventRoomCache(eventId, resource, result.data, token);
        setState({ ...settled(result.data), isPartial });
        return true;
      });
    },
    [eventId, resource, load],
  );

  /** Shows a confirmed change at once, and drops any read from before it. */
  const apply = useCallback(
    (change: (data: T | null) => T) => {
      newestRequest.current = undefined;
      setState(({ data }) => settled(change(data)));
      void refresh({ afterMutation: true });
    },
    [refresh],
  );

  useEffect(() => {
    void refresh();
  }, [refresh]);

  return { ...state, isLoading: state.data === null && !state.failure, refresh, apply };
}
