import { useSyncExternalStore } from 'react';
import { Dimensions } from 'react-native';

function subscribe(listener: () => void) {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
}

const getFontScale = () => Dimensions.get('window').fontScale;

/** Unlike `useWindowDimensions`, this doesn't rerender every text when the window is resized. */
export function useFontScale(): number {
  return useSyncExternalStore(subscribe, getFontScale);
}

const LARGE_TEXT = 1.5;

/** Whether the text is so large that words would break if something stood beside them. */
export const useHasLargeText = (): boolean => useFontScale() >= LARGE_TEXT;
