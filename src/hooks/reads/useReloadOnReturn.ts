import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Reloads when the member returns to the screen or the app. The first view of a screen needs no reload, because the
 * screen has just loaded. But a screen that was mounted behind another one is reloaded, because its data may be old.
 *
 * If other people may change the data, pass `subscribeToMinuteTicks`, to reload each minute as well.
 */
export function useReloadOnReturn(reload: () => void, subscribe = subscribeToForegroundReturn): void {
  const isInView = useIsFocused();
  const wasCovered = useRef(!isInView);
  useFocusEffect(
    useCallback(() => {
      if (wasCovered.current) reload();
      wasCovered.current = true;
      return subscribe(reload);
    }, [reload, subscribe]),
  );
}
