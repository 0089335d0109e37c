import { useCallback, useEffect, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Tells whether the map's page may be reloaded after its process has ended. The system may end it while the app is in
 * the background, so each return to the app allows one reload.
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
