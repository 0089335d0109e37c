import { useNavigation } from 'expo-router';
import { createContext, useCallback, useContext, useEffect, useRef } from 'react';

/** False within a part of a screen that stays mounted while another tab of the same screen shows. */
export const IsPartShown = createContext(true);

/** Answers whether the screen is still open and on top, for work that may end after it was left. */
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
