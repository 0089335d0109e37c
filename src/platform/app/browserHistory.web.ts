import type * as Adapter from './browserHistory';
import { watchHistorySteps } from './historySteps';

let steps: ReturnType<typeof watchHistorySteps>;

export const watchBrowserHistory: typeof Adapter.watchBrowserHistory = () => {
  steps = watchHistorySteps(window);
};

export const subscribeToHistorySteps: typeof Adapter.subscribeToHistorySteps = (listener) =>
  steps.subscribe(listener);

const askBeforeUnload = (event: BeforeUnloadEvent) => event.preventDefault();

export const interceptHistorySteps: typeof Adapter.interceptHistorySteps = (listener) => {
  const stop = steps.intercept(listener);
  window.addEventListener('beforeunload', askBeforeUnload);
  return () => {
    stop();
    window.removeEventListener('beforeunload', askBeforeUnload);
  };
};

// Other screens have just been closed, and `proceed` opens a new one. Without the wait, the router would treat both
// changes as one, and wouldn't go back in the browser's history first.
export const afterHistoryBack: typeof Adapter.afterHistoryBack = (proceed) => void setTimeout(proceed);
