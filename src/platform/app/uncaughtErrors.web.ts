export function listenForUncaughtErrors(listener: (error: unknown, isFatal: boolean) => boolean): void {
  window.addEventListener('error', (event) => {
    if (!listener(event.error ?? event.message, false)) event.preventDefault();
  });
}

export function listenForUnhandledRejections(listener: (reason: unknown) => void): void {
  window.addEventListener('unhandledrejection', ({ reason }) => {
    // Every browser reports this if a video is paused while it still loads.
    const isAborted = reason instanceof DOMException && reason.name === 'AbortError';
    if (!isAborted) listener(reason);
  });
}
