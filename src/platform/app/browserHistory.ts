import { subscribeToIncomingLinks } from '../links/incomingLinks';
import { onPushTapped } from '../notifications/pushNotifications';

/**
 * Tells when the person, and not the app, goes to another screen: in a browser by Back or Forward, and on a phone by a
 * link or a push.
 */
export function subscribeToHistorySteps(listener: () => void): () => void {
  const stops = [subscribeToIncomingLinks(listener), onPushTapped(listener)];
  return () => stops.forEach((stop) => stop());
}

/**
 * Lets the listener hold a browser's Back or Forward by answering true. It is told how to go there after all. A second
 * step that follows without a touch of the page cannot be held. The browser itself asks before the page is closed.
 */
export function holdHistorySteps(_listener: (goOn: () => void) => boolean): () => void {
  return () => undefined;
}

/**
 * For a screen that opens in place of those just closed. A browser must have gone back first, or the screen would take
 * the place of the page that they were opened from.
 */
export const afterStepBack = (goOn: () => void): void => goOn();
