import type * as Adapter from './browserHistory';

// "popstate" would also report the app's own steps back. It would also come too late, for example after the app has
// opened an alert.
function subscribeToSteps(listener: (event: NavigateEvent) => void): () => void {
  const report = (event: NavigateEvent) => {
    if (event.navigationType === 'traverse' && event.userInitiated) listener(event);
  };
  globalThis.navigation?.addEventListener('navigate', report);
  return () => globalThis.navigation?.removeEventListener('navigate', report);
}

export const subscribeToHistorySteps: typeof Adapter.subscribeToHistorySteps = (listener) =>
  subscribeToSteps(() => listener());

const askBeforeUnload = (event: BeforeUnloadEvent) => event.preventDefault();

export const holdHistorySteps: typeof Adapter.holdHistorySteps = (listener) => {
  const unsubscribe = subscribeToSteps((event) => {
    const { key } = event.destination;
    const goOn = () => globalThis.navigation?.traverseTo(key);
    if (event.cancelable && listener(goOn)) event.preventDefault();
  });
  window.addEventListener('beforeunload', askBeforeUnload);
  return () => {
    unsubscribe();
    window.removeEventListener('beforeunload', askBeforeUnload);
  };
};

// The router goes back in the browser's history once the closed screens are gone. If the new screen opened at the same
// moment, the router would treat both changes as one.
export const afterStepBack: typeof Adapter.afterStepBack = (goOn) => void setTimeout(goOn);
