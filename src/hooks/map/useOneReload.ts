import { useCallback, useEffect, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Allows one reload for each return to the app, because the system may end the page's process while the app is in the
 * background.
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
