import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import { closeMicrophone } from './microphone';
import type { OpenSound } from './soundPlayerTypes';

/** Plays even if the phone is set to silent, because a sound starts only when the member asks for it. */
export const openSound: OpenSound = (url, onStatus) => {
  const player = createAudioPlayer(url, {
    downloadFirst: url.startsWith('http'),
    updateInterval: 250,
    // Otherwise, iOS ends the whole app's audio session shortly after a pause. That would also silence a recording that
    // has started in the meantime.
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
      // After a call, for example, phones resume a sound by themselves, perhaps through the loudspeaker. So pause it
      // again.
      if (!isWanted) player.pause();
    } else if (hasBegun) {
      // The phone has paused the sound, for example for a call or because the headphones were pulled out.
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
