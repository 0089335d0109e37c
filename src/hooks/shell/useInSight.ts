import { useNavigation } from 'expo-router';
import { createContext, useCallback, useContext, useEffect, useRef } from 'react';

/** False in a part of the screen that is hidden but stays mounted, such as the map while the feed is shown. */
export const IsPartShown = createContext(true);

/**
 * Returns a function that tells whether the member still sees this screen. Use it for work that may finish after the
 * member has left.
 */
export function useInSight(): () => boolean {
  const navigation = useNavigation();
  const isPartShown = useContext(IsPartShown);
  const isShown = useRef(isPartShown);
  useEffect(() => {
    isShown.current = isPartShown;
    return () => void (isShown.current = false);
  }, [isPartShown]);
  return useCallback(() => isShown.current && navigation.isFocused(), [navigation]);
}
