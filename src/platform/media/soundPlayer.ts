import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import { closeMicrophone } from './microphone';
import type { OpenSound } from './soundPlayerTypes';

/** Heard even when the phone is set to silent, since it plays only when asked to. */
export const openSound: OpenSound = (url, onStatus) => {
  const player = createAudioPlayer(url, {
    downloadFirst: url.startsWith('http'),
    updateInterval: 250,
    // Else an iPhone silences the whole app shortly after a pause, and with it a recording that has begun meanwhile.
    keepAudioSessionActive: true,
  });
  let isWanted = false;
  let hasBegun = false;

  player.addListener('playbackStatusUpdate', (status) => {
    if (status.didJustFinish) {
      isWanted = false;
      player.pause();
      player.seekTo(0).catch(() => undefined);
    } else if (status.playing && status.isLoaded) {
      hasBegun = true;
      // A phone goes on by itself with what it has paused, perhaps aloud by now.
      if (!isWanted) player.pause();
    } else if (hasBegun) {
      // It paused for a call, for instance, or because headphones were pulled out.
      isWanted &&= status.isBuffering;
    } else if (isWanted && status.isLoaded) {
      player.play();
    }
    onStatus({
      isPlaying: isWanted && status.playing,
      isLoading: isWanted && !hasBegun && !status.error,
      hasFailed: Boolean(status.error),
      positionMs: status.didJustFinish ? 0 : Math.round(status.currentTime * 1000),
      durationMs: Math.round(status.duration * 1000),
    });
  });

  return {
    play() {
      isWanted = true;
      hasBegun = false;
      void closeMicrophone()
        .then(() => setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true }))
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
