import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Reloads each time the screen comes into view, also with the whole app. One that is in view from the start has a
 * load of its own, but what another screen covered may have changed since it was loaded.
 */
export function useReloadOnReturn(reload: () => void): void {
  // Expo's focus effect runs only after the first ones, so these cannot tell whether it is the first.
  const isToReload = useRef(!useIsFocused());
  useFocusEffect(
    useCallback(() => {
      if (isToReload.current) reload();
      isToReload.current = true;
      return subscribeToForegroundReturn(reload);
    }, [reload]),
  );
}
