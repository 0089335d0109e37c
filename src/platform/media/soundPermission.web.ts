/**
 * After a reload, for example, browsers refuse to play sound until the member uses the page. So this waits for the
 * first click or key press.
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
