type Task<T> = () => Promise<T>;

export type KeyedQueue = {
  /** Runs the task after all earlier tasks of this key, even if those failed. */
  run: <T>(key: string, task: Task<T>) => Promise<T>;
  isBusy: (key: string) => boolean;
  /** Resolves when everything queued so far has finished, or only the tasks of this key. */
  settled: (key?: string) => Promise<void>;
};

export function createKeyedQueue(): KeyedQueue {
  const tails = new Map<string, Promise<void>>();

  return {
    run(key, task) {
      const result = (tails.get(key) ?? Promise.resolve()).then(task);
      const release = () => {
        if (tails.get(key) === tail) tails.delete(key);
      };
      const tail: Promise<void> = result.then(release, release);
      tails.set(key, tail);
      return result;
    },
    isBusy: (key) => tails.has(key),
    async settled(key) {
      await (key === undefined ? Promise.all(tails.values()) : tails.get(key));
    },
  };
}

export function createQueue(): <T>(task: Task<T>) => Promise<T> {
  const queue = createKeyedQueue();
  return (task) => queue.run('', task);
}
