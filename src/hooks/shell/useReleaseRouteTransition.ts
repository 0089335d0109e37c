import { useNavigation } from 'expo-router';
import { useEffect } from 'react';

import { completeRouteTransition } from '@/services/shell/navigation/pushOnce';

type StackNavigation = { addListener: (event: 'transitionEnd', listener: () => void) => () => void };

/** Lets the same destination be pushed again as soon as this screen has opened, or has closed. */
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
