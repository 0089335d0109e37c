import type * as Adapter from './browserHistory';

// Don't use "popstate". It would also report the app's own steps back. And it arrives so late that it could close an
// alert that the app has just opened.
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

export const interceptHistorySteps: typeof Adapter.interceptHistorySteps = (listener) => {
  const unsubscribe = subscribeToSteps((event) => {
    const { key } = event.destination;
    const proceed = () => globalThis.navigation?.traverseTo(key);
    if (event.cancelable && listener(proceed)) event.preventDefault();
  });
  window.addEventListener('beforeunload', askBeforeUnload);
  return () => {
    unsubscribe();
    window.removeEventListener('beforeunload', askBeforeUnload);
  };
};

// Other screens have just been closed, and `proceed` opens a new one. Without the wait, the router would treat both
// changes as one, and wouldn't go back in the browser's history first.
export const afterHistoryBack: typeof Adapter.afterHistoryBack = (proceed) => void setTimeout(proceed);
