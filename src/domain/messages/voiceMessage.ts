export const DM_VOICE_MIN_DURATION_MS = 1000;
export const DM_VOICE_MAX_DURATION_MS = 60_000;

export const DM_VOICE_COPY = {
  recordingHint: 'Tap Send when ready',
  sendLabel: 'Send',
  cancelLabel: 'Cancel',
  micStartLabel: 'Record voice message',
  micSendLabel: 'Send voice message',
  tooShort: 'Record at least 1 second before sending.',
  recordFailed: 'Could not record voice message. Try again.',
  permissionTitle: 'Microphone access required',
  permissionBody: 'Microphone access is required to send voice messages.',
  openSettings: 'Open Settings',
  previewBody: 'Voice message',
  unavailable: 'Voice message unavailable',
} as const;
