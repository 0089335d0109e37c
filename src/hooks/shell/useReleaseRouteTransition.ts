import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

import { completeRouteTransition } from '@/services/shell/navigation/pushOnce';

type StackNavigation = { addListener: (event: 'transitionEnd', listener: () => void) => () => void };

/** Allows the same destination to be opened again after this screen has opened or closed. */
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
