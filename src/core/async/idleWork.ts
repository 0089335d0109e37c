/** A thread that is never idle, under an animation or on a slow device, must not hold the work back for good. */
const LONGEST_WAIT_MS = 3000;

/** Runs the work once the thread has nothing better to do. Answers the function that cancels it. */
export function scheduleIdleWork(work: () => void): () => void {
  if (typeof requestIdleCallback === 'function' && typeof cancelIdleCallback === 'function') {
    const request = requestIdleCallback(() => work(), { timeout: LONGEST_WAIT_MS });
    return () => cancelIdleCallback(request);
  }
  const timer = setTimeout(work, 0);
  return () => clearTimeout(timer);
}
