export class TimeoutError extends Error {
  override name = 'TimeoutError';
}

/** Ends at once for a time that has passed, which a browser may take for one that is weeks ahead. */
export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, Math.max(0, ms)));
}

/** The work's answer, or `onTimeout`'s when the work takes too long. The work itself is not cancelled. */
export async function raceTimeout<T, Fallback = T>(
  work: PromiseLike<T>,
  ms: number,
  onTimeout: () => Fallback,
): Promise<T | Fallback> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const expiry = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, ms);
  });
  try {
    return await Promise.race([work, expiry.then(onTimeout)]);
  } finally {
    clearTimeout(timer);
  }
}

/** Rejects with a `TimeoutError` when the work takes too long. */
export function withTimeout<T>(work: PromiseLike<T>, ms: number, message = 'Request timed out'): Promise<T> {
  return raceTimeout(work, ms, () => {
    throw new TimeoutError(message);
  });
}
