import type * as Adapter from './browserHistory';

// "popstate" would also report the app's own steps back, and late: after it has opened an alert, for one.
export const subscribeToHistorySteps: typeof Adapter.subscribeToHistorySteps = (listener) => {
  const report = ({ navigationType, userInitiated }: NavigateEvent) => {
    if (navigationType === 'traverse' && userInitiated) listener();
  };
  globalThis.navigation?.addEventListener('navigate', report);
  return () => globalThis.navigation?.removeEventListener('navigate', report);
};
