let pauseActive: (() => void) | undefined;

/**
 * Among voice messages, video messages, videos of posts and voice recordings, only one may run at a time. On an iPhone,
 * even a silent video stops a recording.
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
