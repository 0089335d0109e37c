import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import type { OpenSound } from './soundPlayerTypes';

/** Heard even when the phone is set to silent, since it plays only when asked to. */
export const openSound: OpenSound = (url, onStatus) => {
  const player = createAudioPlayer(url, { downloadFirst: url.startsWith('http'), updateInterval: 250 });
  let isWanted = false;

  player.addListener('playbackStatusUpdate', (status) => {
    if (status.didJustFinish) {
      isWanted = false;
      player.pause();
      player.seekTo(0).catch(() => undefined);
    } else if (isWanted && status.isLoaded && !status.playing) {
      player.play();
    }
    onStatus({
      isPlaying: isWanted && status.playing,
      isLoading: isWanted && !status.playing && !status.error,
      hasFailed: Boolean(status.error),
      positionMs: status.didJustFinish ? 0 : Math.round(status.currentTime * 1000),
      durationMs: Math.round(status.duration * 1000),
    });
  });

  return {
    play() {
      isWanted = true;
      void setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true })
        .catch(() => undefined)
        .then(() => isWanted && player.play());
    },
    pause() {
      isWanted = false;
      player.pause();
    },
    close() {
      isWanted = false;
      player.remove();
    },
  };
};
