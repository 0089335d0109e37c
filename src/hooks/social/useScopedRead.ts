import { useCallback, useEffect, useEffectEvent, useState } from 'react';

import type { BackendError, BackendResult } from '@/core/backend/result';

type Read<Data> = (options: { isReload: boolean; isWanted: () => boolean }) => Promise<BackendResult<Data>>;
type Answer<Data> = { scope: string; reloads: number; data?: Data; error?: BackendError };

/**
 * Reads whenever the scope changes, and not at all without one. Only the newest read counts, one scope's data
 * never shows under another, and a failed reload keeps what was there.
 */
export function useScopedRead<Data>(scope: string | null, read: Read<Data>) {
  const [held, setHeld] = useState<Answer<Data> | null>(null);
  const [reloaded, setReloaded] = useState({ scope, count: 0 });
  if (reloaded.scope !== scope) setReloaded({ scope, count: 0 });
  const reloads = reloaded.scope === scope ? reloaded.count : 0;
  const startRead = useEffectEvent(read);

  useEffect(() => {
    if (scope === null) return undefined;
    let isWanted = true;
    void startRead({ isReload: reloads > 0, isWanted: () => isWanted }).then((result) => {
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
