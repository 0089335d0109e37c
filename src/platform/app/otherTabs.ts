/** On a phone the app runs once. In a browser it runs once for each tab, and all share what the device keeps. */

const underWay = new Set<string>();

/** Lets other tabs know that this one is at something, until the function that it answers is called or the tab closes. */
export function holdWork(name: string): () => void {
  underWay.add(name);
  return () => void underWay.delete(name);
}

/** Whether a tab that is still open is at it. */
export async function isWorkHeld(name: string): Promise<boolean> {
  return underWay.has(name);
}

/** Hears what other tabs tell, and answers how to tell them something. */
export function connectTabs<Message>(
  _topic: string,
  _onMessage: (message: Message) => void,
): (message: Message) => void {
  return () => undefined;
}
