type Toggle<T> = { turnOn: boolean; run: () => Promise<T> };
type Waiting<T> = Toggle<T> & { resolve: (answer: T) => void; reject: (error: unknown) => void };
type Lane<T> = { waiting?: Waiting<T> };

const superseded = () => Object.assign(new Error('A newer toggle took its place.'), { name: 'AbortError' });

/**
 * Runs the toggles of each key one after another, with at most one waiting. Rejects a toggle with an "AbortError" if a
 * newer toggle replaces it, or if it only repeats the previous toggle.
 */
export function createToggleQueue<T>(): (key: string, toggle: Toggle<T>) => Promise<T> {
  const lanes = new Map<string, Lane<T>>();

  async function drain(key: string, lane: Lane<T>): Promise<void> {
    let previous: Toggle<T> | undefined;
    while (lane.waiting) {
      const next = lane.waiting;
      lane.waiting = undefined;
      if (next.turnOn === previous?.turnOn) next.reject(superseded());
      else await next.run().then(next.resolve, next.reject);
      previous = next;
    }
    lanes.delete(key);
  }

  return (key, toggle) =>
    new Promise((resolve, reject) => {
      const running = lanes.get(key);
      const lane = running ?? {};
      lane.waiting?.reject(superseded());
      lane.waiting = { ...toggle, resolve, reject };
      lanes.set(key, lane);
      if (!running) void drain(key, lane);
    });
}
