import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

import { completeRouteTransition } from '@/services/shell/navigation/pushOnce';

type StackNavigation = { addListener: (event: 'transitionEnd', listener: () => void) => () => void };

/**
 * `pushRouteOnce` ignores further taps on a link while its screen is opening. Call this hook in that screen, so that the
 * link works again as soon as the screen has opened or closed.
 */
export function useReleaseRouteTransition(key: string | null | undefined): void {
  const navigation = useNavigation<StackNavigation>();

  useEffect(() => {
    if (!key) return;
    const release = () => completeRouteTransition(key);
    const unsubscribe = navigation.addListener('transitionEnd', release);
    return () => {
      unsubscribe();
      release();
    };
  }, [key, navigation]);
}
