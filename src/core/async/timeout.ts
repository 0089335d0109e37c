export class TimeoutError extends Error {
  override name = 'TimeoutError';
}

/** Resolves immediately for a negative time. A browser may treat a large negative time as weeks in the future. */
export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, Math.max(0, ms)));
}

/** The work itself isn't cancelled. */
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

export function withTimeout<T>(work: PromiseLike<T>, ms: number, message = 'Request timed out'): Promise<T> {
  return raceTimeout(work, ms, () => {
    throw new TimeoutError(message);
  });
}
