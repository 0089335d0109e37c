export type InFlight<T> = {
  run: (key: string, task: () => Promise<T>) => Promise<T>;
  get: (key: string) => Promise<T> | undefined;
  /** Makes the next caller start a new task. The running task still answers the callers that already wait. */
  forget: (key: string) => void;
  clear: () => void;
};

/** For callers that have their own map. Others should use `createInFlight`. */
export function coalesceInFlight<T>(
  running: Map<string, Promise<T>>,
  key: string,
  task: () => Promise<T>,
): Promise<T> {
  const current = running.get(key);
  if (current) return current;

  const started: Promise<T> = task().finally(() => {
    if (running.get(key) === started) running.delete(key);
  });
  running.set(key, started);
  return started;
}

/** Allows one running request for each key. Its callers share the result. */
export function createInFlight<T>(): InFlight<T> {
  const running = new Map<string, Promise<T>>();

  return {
    run: (key, task) => coalesceInFlight(running, key, task),
    get: (key) => running.get(key),
    forget: (key) => void running.delete(key),
    clear: () => running.clear(),
  };
}

export function singleFlight<T>(task: () => Promise<T>): () => Promise<T> {
  const inFlight = createInFlight<T>();
  return () => inFlight.run('', task);
}

/**
 * Refreshes a store after something has changed. If a refresh is already running, it may have been answered before the
 * change, and `refresh` only waits for it. So this refreshes again.
 */
export async function refreshAfterChange(
  getStatus: () => { isRefreshing: boolean },
  refresh: () => Promise<unknown>,
): Promise<void> {
  const { isRefreshing } = getStatus();
  await refresh();
  if (isRefreshing) await refresh();
}
