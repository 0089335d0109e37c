import type { OpenSound } from './soundPlayerTypes';

const EVENTS = ['loadeddata', 'playing', 'pause', 'timeupdate', 'ended', 'waiting', 'error'];

export const openSound: OpenSound = (url, onStatus) => {
  const audio = new Audio(url);
  const isWanted = () => !audio.paused && !audio.ended;

  function tell() {
    const isReady = audio.readyState > 2;
    onStatus({
      isPlaying: isWanted() && isReady,
      isLoading: isWanted() && !isReady,
      hasFailed: audio.error !== null,
      positionMs: audio.ended ? 0 : Math.round(audio.currentTime * 1000),
      durationMs: Number.isFinite(audio.duration) ? Math.round(audio.duration * 1000) : 0,
    });
  }
  for (const event of EVENTS) audio.addEventListener(event, tell);

  return {
    play() {
      // Rejects if the sound is paused before it starts, or can't be played. The audio events report this too.
      audio.play().catch(() => undefined);
      tell();
    },
    pause: () => audio.pause(),
    close() {
      for (const event of EVENTS) audio.removeEventListener(event, tell);
      audio.pause();
      audio.removeAttribute('src');
    },
  };
};
