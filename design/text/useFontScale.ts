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
