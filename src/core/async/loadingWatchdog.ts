export const LOADING_WATCHDOG_MS = 10_000;

/** Calls `onTimeout` if a load takes too long. Returns the function that cancels this. */
export function startLoadingWatchdog(
  onTimeout: () => void,
  { timeoutMs = LOADING_WATCHDOG_MS }: { timeoutMs?: number } = {},
): () => void {
  const timer = setTimeout(onTimeout, timeoutMs);
  return () => clearTimeout(timer);
}
