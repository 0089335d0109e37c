export type BurstWatch = { touch: () => void; cancel: () => void };

/** Debounces `action`: runs it once there was no touch for `quietMs`, or at the latest after `longestMs`. */
export function watchBursts(action: () => void, quietMs: number, longestMs: number): BurstWatch {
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
        // A browser may take a time that is long past for one that is weeks ahead.
        Math.max(0, Math.min(quietMs, deadline - now)),
      );
    },
  };
}
