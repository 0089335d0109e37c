export type SoundStatus = {
  isPlaying: boolean;
  /** It has been asked to play, and the sound is still on its way. */
  isLoading: boolean;
  hasFailed: boolean;
  positionMs: number;
  /** 0 while it is unknown. */
  durationMs: number;
};

export type SoundPlayer = {
  /** After the end it begins again. */
  play: () => void;
  pause: () => void;
  close: () => void;
};

export type OpenSound = (url: string, onStatus: (status: SoundStatus) => void) => SoundPlayer;
