/** Runs the function immediately, because a phone app may always play sound. */
export function whenSoundIsAllowed(run: () => void): () => void {
  run();
  return () => undefined;
}
