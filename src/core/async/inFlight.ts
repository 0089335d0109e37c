export type InFlight<T> = {
  /** Joins the running task of this key, or starts this one. */
  run: (key: string, task: () => Promise<T>) => Promise<T>;
  get: (key: string) => Promise<T> | undefined;
  /** Lets the next caller start afresh. The running task still answers those who already wait. */
  forget: (key: string) => void;
  clear: () => void;
};

/** For a caller that owns the map; most want `createInFlight`. */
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

/** One request in flight for each key. */
export function createInFlight<T>(): InFlight<T> {
  const running = new Map<string, Promise<T>>();

  return {
    run: (key, task) => coalesceInFlight(running, key, task),
    get: (key) => running.get(key),
    forget: (key) => void running.delete(key),
    clear: () => running.clear(),
  };
}

/** Calls made while the task runs share its answer. */
export function singleFlight<T>(task: () => Promise<T>): () => Promise<T> {
  const inFlight = createInFlight<T>();
  return () => inFlight.run('', task);
}
