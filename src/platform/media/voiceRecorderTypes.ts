export interface VoiceRecorder {
  start: () => Promise<void>;
  /** Also gives the microphone back. Answers the recording's address, or null when nothing was recorded. */
  stop: () => Promise<string | null>;
}
