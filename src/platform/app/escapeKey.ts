import { BackHandler } from 'react-native';

/** Calls the newest listener when Escape is pressed and no dialog handles it. Does nothing on phones. */
export function onEscape(_listener: () => void): () => void {
  return () => undefined;
}

/**
 * Like `onEscape`, but also called for Android's Back button. Use this for a view that isn't a route, because Back
 * closes only routes by itself.
 */
export function onEscapeOrBack(listener: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    listener();
    return true;
  });
  return () => subscription.remove();
}
