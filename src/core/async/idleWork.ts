/**
 * After this time, the work runs even if the thread is never idle, for example during an animation or on a slow device.
 */
const LONGEST_WAIT_MS = 3000;

export function scheduleIdleWork(work: () => void): () => void {
  if (typeof requestIdleCallback === 'function' && typeof cancelIdleCallback === 'function') {
    const request = requestIdleCallback(() => work(), { timeout: LONGEST_WAIT_MS });
    return () => cancelIdleCallback(request);
  }
  const timer = setTimeout(work, 0);
  return () => clearTimeout(timer);
}
