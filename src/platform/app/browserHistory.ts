/** Tells when the person, and not the app, goes back or forward in a browser. A phone has no such buttons. */
export function subscribeToHistorySteps(_listener: () => void): () => void {
  return () => undefined;
}
