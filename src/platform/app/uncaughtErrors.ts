/** Returns false for an error that must not reach the platform's own handler. */
export type UncaughtErrorListener = (error: unknown, isFatal: boolean) => boolean;

export function listenForUncaughtErrors(listener: UncaughtErrorListener): void {
  const previousHandler = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    if (listener(error, isFatal === true)) previousHandler?.(error, isFatal);
  });
}

type RejectionTracker = {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean;
    onUnhandled: (id: number, reason: unknown) => void;
  }) => void;
};

/**
 * Does nothing in development, where React Native shows rejections on the screen. The JavaScript engine accepts only
 * one listener, so this one would replace React Native's.
 */
export function listenForUnhandledRejections(listener: (reason: unknown) => void): void {
  if (__DEV__) return;
  const engine: RejectionTracker | null = HermesInternal;
  engine?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, reason) => listener(reason),
  });
}
