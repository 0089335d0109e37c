import type * as Adapter from './otherTabs';

export const mayHaveOtherTabs: typeof Adapter.mayHaveOtherTabs = () => true;

export const runAloneAmongTabs: typeof Adapter.runAloneAmongTabs = (name, task) =>
  navigator.locks ? navigator.locks.request(name, task) : task();

export const lockWork: typeof Adapter.lockWork = (name) => {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  void navigator.locks?.request(name, () => released);
  // Ask before the tab closes, because an unfinished upload would be lost.
  const question = new AbortController();
  window.addEventListener('beforeunload', (event) => event.preventDefault(), { signal: question.signal });
  return () => {
    question.abort();
    release();
  };
};

export const isWorkLocked: typeof Adapter.isWorkLocked = async (name) => {
  const locks = await navigator.locks?.query();
  return [...(locks?.held ?? []), ...(locks?.pending ?? [])].some((lock) => lock.name === name);
};

export const connectTabs: typeof Adapter.connectTabs = <Message>(
  topic: string,
  onMessage: (message: Message) => void,
) => {
  const channel = new BroadcastChannel(topic);
  channel.addEventListener('message', ({ data }: MessageEvent<Message>) => onMessage(data));
  return (message: Message) => channel.postMessage(message);
};
