import { useCallback, useEffect, useRef, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import type { FollowingScope, ReadOptions } from '@/services/following/followingReads';

type Read<Data> = (scope: FollowingScope, options: ReadOptions<Data>) => Promise<Data>;
type Answer<Data> = { owner: string; data?: Data; hasFailed: boolean };

/** Leaves the follows out: following one more venue must not blank the list that it was found in. */
function ownerOf({ viewerUserId, cityKey, startDate, endDate }: FollowingScope): string {
  return [viewerUserId, cityKey, startDate, endDate].join(':');
}

/**
 * Reads whenever the scope changes, the screen comes into view or the app returns. Only the newest read counts, one
 * member's or city's answer never shows for another, and a failure keeps what was there. Keep `read` stable.
 */
export function useFollowingRead<Data>(scope: FollowingScope | null, isInView: boolean, read: Read<Data>) {
  const [held, setHeld] = useState<Answer<Data>>();
  const newestRun = useRef<object>(null);

  const run = useCallback(
    async (forceRefresh: boolean) => {
      if (!scope) return;
      const owner = ownerOf(scope);
      const thisRun = { isRefreshed: false };
      newestRun.current = thisRun;

      const accept = (data: Data) =>
        newestRun.current === thisRun && setHeld({ owner, data, hasFailed: false });
      const onBackgroundRefresh = (data: Data) => {
        thisRun.isRefreshed = true;
        accept(data);
      };
      await read(scope, { forceRefresh, onBackgroundRefresh }).then(
        (data) => thisRun.isRefreshed || accept(data),
        () =>
          newestRun.current === thisRun &&
          setHeld((last) => ({
            owner,
            data: last?.owner === owner ? last.data : undefined,
            hasFailed: true,
          })),
      );
    },
    [read, scope],
  );

  useEffect(() => {
    const unsubscribe = isInView ? subscribeToForegroundReturn(() => void run(false)) : undefined;
    if (isInView) void run(false);
    return () => {
      unsubscribe?.();
      newestRun.current = null;
    };
  }, [isInView, run]);

  const answer = scope && held?.owner === ownerOf(scope) ? held : undefined;
  return {
    data: answer?.data,
    hasFailed: answer?.hasFailed ?? false,
    isSettled: answer !== undefined,
    refresh: useCallback(() => run(true), [run]),
  };
}
