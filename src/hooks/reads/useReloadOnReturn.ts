import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Reloads each time the screen comes back into view, also with the whole app. Its first showing has a load of
 * its own.
 */
export function useReloadOnReturn(reload: () => void): void {
  const wasShown = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (wasShown.current) reload();
      wasShown.current = true;
      return subscribeToForegroundReturn(reload);
    }, [reload]),
  );
}
