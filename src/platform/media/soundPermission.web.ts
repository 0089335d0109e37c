/** A browser refuses to play what can be heard until somebody has touched the page, as after a reload. */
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
