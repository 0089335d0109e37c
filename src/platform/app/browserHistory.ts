/** Tells when the person, and not the app, goes back or forward in a browser. A phone has no such buttons. */
export function subscribeToHistorySteps(_listener: () => void): () => void {
  return () => undefined;
}

/**
 * Lets the listener hold a browser's Back or Forward by answering true. It is told how to go there after all. A second
 * step that follows without a touch of the page cannot be held. The browser itself asks before the page is closed.
 */
export function holdHistorySteps(_listener: (goOn: () => void) => boolean): () => void {
  return () => undefined;
}
