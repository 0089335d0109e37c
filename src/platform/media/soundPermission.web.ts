import type * as Adapter from './soundPermission';

/**
 * Chrome refuses sound until the member has used the page once. Safari refuses it for each video that starts by itself.
 * Both then stop the video.
 */
export const turnOnSound: typeof Adapter.turnOnSound = (view, setMuted) => {
  const video: HTMLVideoElement | null | undefined = view?.nativeRef.current;
  const waiting = new AbortController();
  const { signal } = waiting;

  function playSilently() {
    if (signal.aborted) return;
    setMuted(true);
    void video?.play();
    const allow = () => {
      waiting.abort();
      setMuted(false);
    };
    for (const press of ['click', 'keydown'])
      window.addEventListener(press, allow, { capture: true, signal });
  }

  setMuted(false);
  // The member may have paused the video.
  if (!video?.paused) video?.play().catch(playSilently);
  return () => waiting.abort();
};
