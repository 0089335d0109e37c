export type Debounce = { touch: () => void; cancel: () => void };

/**
 * Debounces `action`: runs it when `touch` hasn't been called for `quietMs`, but at the latest `longestMs` after the
 * first call.
 */
export function createDebounce(action: () => void, quietMs: number, longestMs: number): Debounce {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let deadline: number | undefined;

  function cancel(): void {
    clearTimeout(timer);
    deadline = undefined;
  }

  return {
    cancel,
    touch() {
      const now = Date.now();
      deadline ??= now + longestMs;
      clearTimeout(timer);
      timer = setTimeout(
        () => {
          cancel();
          action();
        },
        // Never use a negative time, which a browser may treat as weeks in the future.
        Math.max(0, Math.min(quietMs, deadline - now)),
      );
    },
  };
}
