let pauseActive: (() => void) | undefined;

/**
 * Only one voice message or video plays, or one voice message is recorded, at a time in the whole app: the one before is
 * paused. On an iPhone a video ends a recording also without sound.
 */
export function registerActiveVoicePlayback(pause: () => void): void {
  if (pauseActive !== pause) pauseActive?.();
  pauseActive = pause;
}

export function unregisterActiveVoicePlayback(pause: () => void): void {
  if (pauseActive === pause) pauseActive = undefined;
}

/** For whatever needs silence, such as a recording. */
export function pauseVoiceMessagePlayback(): void {
  pauseActive?.();
}
