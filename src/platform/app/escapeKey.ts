import { BackHandler } from 'react-native';

/** Calls the newest listener when Escape is pressed and no dialog takes it. A phone has no such key. */
export function onEscape(_listener: () => void): () => void {
  return () => undefined;
}

/** The same for what is no route, which Android's Back would leave open: it listens to that as well. */
export function onEscapeOrBack(listener: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    listener();
    return true;
  });
  return () => subscription.remove();
}
