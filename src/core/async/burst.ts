export type BurstWatch = { touch: () => void; cancel: () => void };

/** Runs `action` once a burst of touches has been quiet for a while, or has gone on for the longest wait. */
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
        Math.min(quietMs, deadline - now),
      );
    },
  };
}
