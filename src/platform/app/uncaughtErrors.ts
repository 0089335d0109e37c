/** Answers false for an error that must not reach the platform's own handler. */
export type UncaughtErrorListener = (error: unknown, isFatal: boolean) => boolean;

export function listenForUncaughtErrors(listener: UncaughtErrorListener): void {
  const previousHandler = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    if (listener(error, isFatal === true)) previousHandler?.(error, isFatal);
  });
}

export function listenForUnhandledRejections(listener: (reason: unknown) => void): void {
  globalThis.addEventListener?.('unhandledrejection', (event) => listener(event.reason));
}
