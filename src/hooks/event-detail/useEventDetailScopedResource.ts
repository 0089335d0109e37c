import { useCallback, useEffect, useState } from 'react';

import { isUuid } from '@/core/text/uuid';
import { type ScopedValue, selectEventDetailScopedValue } from '@/domain/event-detail/viewerScope';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

/**
 * Holds one read for exactly one event and one viewer. `load` must keep its identity between draws.
 * A reload keeps the value on screen, also when it fails.
 */
export function useEventDetailScopedResource<T>(
  eventId: string | null | undefined,
  load: (eventId: string) => Promise<T>,
  fallback: T,
  extraScope?: string | null,
) {
  const viewerId = useSessionOwnerId();
  const scope = isUuid(eventId) ? JSON.stringify([eventId, viewerId, extraScope ?? null]) : null;
  const [reloads, setReloads] = useState(0);
  const [loaded, setLoaded] = useState<ScopedValue<T> | null>(null);
  const [settled, setSettled] = useState<{ scope: string; reloads: number; hasFailed: boolean }>();

  useEffect(() => {
    if (!scope || !eventId) return undefined;
    let isCurrent = true;
    load(eventId).then(
      (value) => {
        if (!isCurrent) return;
        setLoaded({ scope, value });
        setSettled({ scope, reloads, hasFailed: false });
      },
      () => {
        if (isCurrent) setSettled({ scope, reloads, hasFailed: true });
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [scope, eventId, load, reloads]);

  const hasSettled = settled?.scope === scope && settled.reloads === reloads;
  return {
    value: selectEventDetailScopedValue(loaded, scope, fallback),
    hasLoaded: loaded?.scope === scope,
    isLoading: scope !== null && !hasSettled,
    hasFailed: hasSettled && settled.hasFailed,
    reload: useCallback(() => setReloads((count) => count + 1), []),
  };
}
