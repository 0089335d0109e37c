import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useRef } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

/**
 * Doesn't reload when the screen first opens, because it then loads anyway. If it was mounted behind another screen, it
 * does reload, because the data may have changed.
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
