export const LOADING_WATCHDOG_MS = 10_000;

export function startLoadingWatchdog(
  onTimeout: () => void,
  { timeoutMs = LOADING_WATCHDOG_MS }: { timeoutMs?: number } = {},
): () => void {
  const timer = setTimeout(onTimeout, timeoutMs);
  return () => clearTimeout(timer);
}
