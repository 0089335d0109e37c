/** Runs the function immediately, because a phone app may always play sound. Returns a function that stops waiting. */
export function whenSoundIsAllowed(run: () => void): () => void {
  run();
  return () => undefined;
}
