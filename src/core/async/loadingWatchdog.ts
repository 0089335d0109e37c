export const LOADING_WATCHDOG_MS = 10_000;

/** Calls `onTimeout` if something loads for too long. Returns a function that stops the timer. */
export function startLoadingWatchdog(
  onTimeout: () => void,
  { timeoutMs = LOADING_WATCHDOG_MS }: { timeoutMs?: number } = {},
): () => void {
  const timer = setTimeout(onTimeout, timeoutMs);
  return () => clearTimeout(timer);
}
