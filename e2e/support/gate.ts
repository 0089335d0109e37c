/** Returns a promise that the test resolves itself, for example to delay a response until then. */
export function createGate() {
  let resolve = () => {};
  const promise = new Promise<void>((open) => (resolve = open));
  return { promise, resolve };
}
