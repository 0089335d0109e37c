import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Reloads each time the screen comes into view, also with the whole app. One that is in view from the start has a
 * load of its own, but what another screen covered may have changed since it was loaded.
 */
export function useReloadOnReturn(reload: () => void): void {
  const isMounted = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (isMounted.current) reload();
      return subscribeToForegroundReturn(reload);
    }, [reload]),
  );
  useEffect(() => {
    isMounted.current = true;
  }, []);
}
