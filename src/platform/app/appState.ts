import { AppState, type AppStateStatus } from 'react-native';

export type AppStateName = AppStateStatus;

/** In a browser, "active" while the tab is visible and "background" while it is hidden. */
export function getAppState(): AppStateName {
  return AppState.currentState;
}

export function subscribeToAppState(
  listener: (state: AppStateName, previous: AppStateName) => void,
): () => void {
  let last = getAppState();
  const subscription = AppState.addEventListener('change', (state) => {
    const previous = last;
    last = state;
    listener(state, previous);
  });
  return () => subscription.remove();
}
