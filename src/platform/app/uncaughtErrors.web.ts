export function listenForUncaughtErrors(listener: (error: unknown, isFatal: boolean) => boolean): void {
  window.addEventListener('error', (event) => {
    if (!listener(event.error ?? event.message, false)) event.preventDefault();
  });
}

export function listenForUnhandledRejections(listener: (reason: unknown) => void): void {
  window.addEventListener('unhandledrejection', (event) => listener(event.reason));
}
