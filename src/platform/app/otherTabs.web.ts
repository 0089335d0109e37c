import type * as Adapter from './otherTabs';

export const mayHaveOtherTabs: typeof Adapter.mayHaveOtherTabs = () => true;

/** Firefox refuses locks and channels if it blocks the storage of websites. The tabs share nothing then. */
const ignoreRefusal = () => undefined;

let isClosing = false;

/** If the page closes while the task waits for another tab, the task runs at once. Otherwise, its edits would be lost. */
export const runAloneAmongTabs: typeof Adapter.runAloneAmongTabs = <T>(
  name: string,
  task: () => Promise<T>,
) => {
  if (isClosing || !navigator.locks) return task();
  return new Promise<T>((resolve, reject) => {
    let running: Promise<T> | undefined;
    const run = () => (running ??= task());
    const finish = () => {
      isClosing = true;
      // The member may return to the page with the browser's back button.
      window.addEventListener('pageshow', () => (isClosing = false), { once: true });
      run().then(resolve, reject);
    };
    window.addEventListener('pagehide', finish, { once: true });
    navigator.locks
      .request(name, run)
      // If the lock was refused, this runs the task without it.
      .catch(run)
      .then(resolve, reject)
      .finally(() => window.removeEventListener('pagehide', finish));
  });
};

/** The work of this tab. If the browser refuses locks, the app would otherwise take this work for abandoned. */
const underWay = new Set<string>();

export const lockWork: typeof Adapter.lockWork = (name) => {
  underWay.add(name);
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  navigator.locks?.request(name, () => released).catch(ignoreRefusal);
  // Ask before the tab closes, because an unfinished upload would be lost.
  const question = new AbortController();
  window.addEventListener('beforeunload', (event) => event.preventDefault(), { signal: question.signal });
  return () => {
    question.abort();
    underWay.delete(name);
    release();
  };
};

export const isWorkLocked: typeof Adapter.isWorkLocked = async (name) => {
  if (underWay.has(name)) return true;
  const locks = await navigator.locks?.query().catch(ignoreRefusal);
  return [...(locks?.held ?? []), ...(locks?.pending ?? [])].some((lock) => lock.name === name);
};

export const connectTabs: typeof Adapter.connectTabs = <Message>(
  topic: string,
  onMessage: (message: Message) => void,
) => {
  try {
    const channel = new BroadcastChannel(topic);
    channel.addEventListener('message', ({ data }: MessageEvent<Message>) => onMessage(data));
    return (message: Message) => channel.postMessage(message);
  } catch {
    return ignoreRefusal;
  }
};
