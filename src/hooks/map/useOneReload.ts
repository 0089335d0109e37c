import { useCallback, useEffect, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Asks whether a map's page that was lost may be loaded again by itself: once between two returns to the app, since the
 * system may end the page's process while the app is away.
 */
export function useOneReload(): () => boolean {
  const isLeft = useRef(true);
  useEffect(() => subscribeToForegroundReturn(() => void (isLeft.current = true)), []);

  return useCallback(() => {
    const mayReload = isLeft.current;
    isLeft.current = false;
    return mayReload;
  }, []);
}
