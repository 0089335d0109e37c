import { useCallback, useEffect, useRef, useState } from 'react';

import type { BackendError } from '@/core/backend/result';

type Outcome<Data, Failure> = { ok: true; data: Data } | { ok: false; error: Failure };
type ReadOptions = { isReload: boolean; isWanted: () => boolean };
type Answer<Data, Failure> = { scope: string; reloads: number; data?: Data; error?: Failure };

/**
 * Reads whenever the scope changes, and not at all without one. Only the newest read counts, one scope's data
 * never shows under another, and a failed reload keeps what was there.
 */
export function useScopedRead<Data, Failure = BackendError>(
  scope: string | null,
  read: (options: ReadOptions) => Promise<Outcome<Data, Failure>>,
) {
  const [held, setHeld] = useState<Answer<Data, Failure> | null>(null);
  const [reloaded, setReloaded] = useState({ scope, count: 0 });
  if (reloaded.scope !== scope) setReloaded({ scope, count: 0 });
  const reloads = reloaded.scope === scope ? reloaded.count : 0;

  // Not an effect event: inside a memoised component, one keeps the props of the first render.
  const latestRead = useRef(read);
  useEffect(() => {
    latestRead.current = read;
  });

  useEffect(() => {
    if (scope === null) return undefined;
    let isWanted = true;
    void latestRead.current({ isReload: reloads > 0, isWanted: () => isWanted }).then((result) => {
      if (!isWanted) return;
      setHeld((earlier) =>
        result.ok
          ? { scope, reloads, data: result.data }
          : {
              scope,
              reloads,
              data: earlier?.scope === scope ? earlier.data : undefined,
              error: result.error,
            },
      );
    });
    return () => {
      isWanted = false;
    };
  }, [reloads, scope]);

  const answer = held?.scope === scope ? held : null;
  const isSettled = answer?.reloads === reloads;
  return {
    data: answer?.data,
    error: isSettled ? answer.error : undefined,
    isLoading: scope !== null && !isSettled,
    reload: useCallback(() => setReloaded((last) => ({ ...last, count: last.count + 1 })), []),
  };
}
