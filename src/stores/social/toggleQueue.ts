type Toggle = { turnOn: boolean; run: () => Promise<boolean> };
type Waiting = Toggle & { resolve: (done: boolean) => void; reject: (error: unknown) => void };
type Lane = { waiting?: Waiting };

const superseded = () => Object.assign(new Error('A newer toggle took its place.'), { name: 'AbortError' });

/**
 * Runs the toggles of each key one after another, with at most one waiting. One that is replaced by a newer
 * toggle, or would only repeat the one before it, is rejected with an "AbortError".
 */
export function createToggleQueue(): (key: string, toggle: Toggle) => Promise<boolean> {
  const lanes = new Map<string, Lane>();

  async function drain(key: string, lane: Lane): Promise<void> {
    let previous: Toggle | undefined;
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
