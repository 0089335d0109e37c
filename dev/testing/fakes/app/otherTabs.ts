import type * as Adapter from '@/platform/app/otherTabs';

import { device, type Tab } from '../../device';

/** The tab in which this copy of the app's modules runs. */
export const tab: Tab = { isClosed: false, work: new Set(), listeners: [] };
device.tabs.push(tab);

const listOthers = () => device.tabs.filter((other) => other !== tab && !other.isClosed);

export const mayHaveOtherTabs: typeof Adapter.mayHaveOtherTabs = () => listOthers().length > 0;

export const runAloneAmongTabs: typeof Adapter.runAloneAmongTabs = (name, task) =>
  device.tabLocks.run(name, task);

export const lockWork: typeof Adapter.lockWork = (name) => {
  tab.work.add(name);
  return () => void tab.work.delete(name);
};

export const isWorkLocked: typeof Adapter.isWorkLocked = async (name) =>
  [tab, ...listOthers()].some(({ work }) => work.has(name));

export const connectTabs: typeof Adapter.connectTabs = <Message>(
  topic: string,
  onMessage: (message: Message) => void,
) => {
  tab.listeners.push((toTopic, message) => toTopic === topic && onMessage(message as Message));
  return (message: Message) => {
    if (tab.isClosed) return;
    for (const { listeners } of listOthers())
      for (const listener of listeners) queueMicrotask(() => listener(topic, structuredClone(message)));
  };
};
