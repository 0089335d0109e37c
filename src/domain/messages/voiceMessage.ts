export const DM_VOICE_MIN_DURATION_MS = 1000;
export const DM_VOICE_MAX_DURATION_MS = 60_000;

/** Stored as the message's text, so it must be the same in every language. */
export const DM_VOICE_BODY = 'Voice message';
