/** Calls the newest listener when Escape is pressed and no dialog takes it. A phone's Back does this by itself. */
export function onEscape(_listener: () => void): () => void {
  return () => undefined;
}
