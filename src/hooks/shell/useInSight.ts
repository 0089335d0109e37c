import { useNavigation } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';

/**
 * Answers whether the screen is still open and on top, for work that may end after it was left. A part of a screen that
 * its tabs can hide says whether it `isShown`.
 */
export function useInSight(isShown = true): () => boolean {
  const navigation = useNavigation();
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = isShown;
    return () => void (isOpen.current = false);
  }, [isShown]);
  return useCallback(() => isOpen.current && navigation.isFocused(), [navigation]);
}
