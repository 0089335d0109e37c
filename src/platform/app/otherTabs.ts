/** On a phone, the app runs only once. In a browser, it runs once for each tab, and all tabs share the same storage. */

/** Whether another tab may change the shared storage. */
export const mayHaveOtherTabs = (): boolean => false;

/** Runs the task when no other tab runs a task with this name. */
export function runAloneAmongTabs<T>(_name: string, task: () => Promise<T>): Promise<T> {
  return task();
}

const underWay = new Set<string>();

/** Tells other tabs that this tab is working on something, until the returned function is called or the tab closes. */
export function lockWork(name: string): () => void {
  underWay.add(name);
  return () => void underWay.delete(name);
}

/** Whether any open tab is doing the work with this name. */
export async function isWorkLocked(name: string): Promise<boolean> {
  return underWay.has(name);
}

/** Listens to messages from other tabs. Returns a function that sends them a message. */
export function connectTabs<Message>(
  _topic: string,
  _onMessage: (message: Message) => void,
): (message: Message) => void {
  return () => undefined;
}
