import { subscribeToIncomingLinks } from '../links/incomingLinks';
import { onPushTapped } from '../notifications/pushNotifications';

/** Call this before the router starts, because a stopped step must not reach the router. */
export function watchBrowserHistory(): void {}

/**
 * Calls the listener when another screen opens from outside the app: through the browser's Back or Forward, or on a
 * phone through a link or a push.
 */
export function subscribeToHistorySteps(listener: () => void): () => void {
  const stops = [subscribeToIncomingLinks(listener), onPushTapped(listener)];
  return () => stops.forEach((stop) => stop());
}

/**
 * If the listener returns true, the browser's Back or Forward is stopped. Calling `proceed` later continues it. Until the
 * returned function is called, the browser also asks the member before it closes the page.
 */
export function interceptHistorySteps(_listener: (proceed: () => void) => boolean): () => void {
  return () => undefined;
}

/**
 * Runs `proceed` after the browser has gone back from the screens that were just closed. Use this to open a screen in
 * their place. Without the wait, the new screen would also replace the page before the closed screens.
 */
export const afterHistoryBack = (proceed: () => void): void => proceed();
