import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Reloads each time the screen comes into view, also with the whole app. One that is in view from the start has a
 * load of its own, but what another screen covered may have changed since it was loaded.
 */
export function useReloadOnReturn(reload: () => void): void {
  const isInView = useIsFocused();
  const wasCovered = useRef(!isInView);
  useFocusEffect(
    useCallback(() => {
      if (wasCovered.current) reload();
      wasCovered.current = true;
      return subscribeToForegroundReturn(reload);
    }, [reload]),
  );
}
