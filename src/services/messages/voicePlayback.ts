let pauseActive: (() => void) | undefined;

/**
 * Only one voice message, video or recording may run at a time in the whole app. On an iPhone, even a silent video
 * stops a recording.
 */
export function registerActiveVoicePlayback(pause: () => void): void {
  if (pauseActive !== pause) pauseActive?.();
  pauseActive = pause;
}

export function unregisterActiveVoicePlayback(pause: () => void): void {
  if (pauseActive === pause) pauseActive = undefined;
}

export function pauseVoiceMessagePlayback(): void {
  pauseActive?.();
}
