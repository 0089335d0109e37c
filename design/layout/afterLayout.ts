import { Platform } from 'react-native';

/**
 * Runs a scroll that needs the layout of the last render, such as one to the end of a list that has just grown. Android
 * scrolls before it applies a layout that waits for the same frame, so the scroll would stop at the old end. (See
 * `dispatchMountItems` in React Native's `MountItemDispatcher.kt`: "execute all ViewCommands first".) Callbacks of
 * `requestAnimationFrame` run after that frame's layout. iPhones and browsers keep the order.
 */
export function afterLayout(scroll: () => void): void {
  if (Platform.OS === 'android') requestAnimationFrame(scroll);
  else scroll();
}
