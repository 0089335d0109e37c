/** At once, since an app may always be heard. Answers how to stop waiting. */
export function whenSoundIsAllowed(run: () => void): () => void {
  run();
  return () => undefined;
}
