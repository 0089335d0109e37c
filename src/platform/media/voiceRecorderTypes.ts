export interface VoiceRecorder {
  start: () => Promise<void>;
  /** False after the system has interrupted the recording, for example because of a call. */
  isRecording: () => boolean;
  /** Also releases the microphone. Returns the recording's address, or null if nothing was recorded. */
  stop: () => Promise<string | null>;
}
