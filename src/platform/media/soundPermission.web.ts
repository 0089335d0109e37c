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

  // The member may have paused the video. Ask before the sound, because Chrome pauses it too if it refuses the sound.
  const wasPaused = video?.paused;
  setMuted(false);
  if (!wasPaused) video?.play().catch(playSilently);
  return () => waiting.abort();
};
