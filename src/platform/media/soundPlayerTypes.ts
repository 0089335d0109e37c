export type SoundStatus = {
  isPlaying: boolean;
  /** True while a sound that should play is still loading. */
  isLoading: boolean;
  hasFailed: boolean;
  positionMs: number;
  /** 0 while it is unknown. */
  durationMs: number;
};

export type SoundPlayer = {
  /** Starts from the beginning if the sound has ended. */
  play: () => void;
  pause: () => void;
  close: () => void;
};

export type OpenSound = (url: string, onStatus: (status: SoundStatus) => void) => SoundPlayer;
