/**
 * Browsers refuse to play sound until the member has touched the page, for example after a reload. So this waits for a
 * touch.
 */
export function whenSoundIsAllowed(run: () => void): () => void {
  if (navigator.userActivation?.hasBeenActive !== false) {
    run();
    return () => undefined;
  }
  const touches = new AbortController();
  const allow = () => {
    touches.abort();
    run();
  };
  for (const touch of ['click', 'keydown'])
    window.addEventListener(touch, allow, { capture: true, signal: touches.signal });
  return () => touches.abort();
}
