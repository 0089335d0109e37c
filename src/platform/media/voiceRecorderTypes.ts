export interface VoiceRecorder {
  start: () => Promise<void>;
  /** Also releases the microphone. Returns the recording's address, or null if nothing was recorded. */
  stop: () => Promise<string | null>;
}
