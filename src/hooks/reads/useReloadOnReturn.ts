import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

/** Reloads each time the screen comes back into view. Its first showing has a load of its own. */
export function useReloadOnReturn(reload: () => void): void {
  const wasShown = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (wasShown.current) reload();
      wasShown.current = true;
    }, [reload]),
  );
}
