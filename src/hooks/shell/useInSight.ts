import { useNavigation } from 'expo-router';
import { useEffect, useRef } from 'react';

/** Answers whether the screen is still open and on top, for work that may end after it was left. */
export function useInSight(): () => boolean {
  const navigation = useNavigation();
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);
  return () => isOpen.current && navigation.isFocused();
}
