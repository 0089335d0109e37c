import known from '../locales/en/known.json';

// Plain English, which the profile's store keeps. Screens show them through `translateKnownCopy`.

export const PROFILE_SYNCED_LABEL = known.profileSynced;
export const BACKEND_PENDING_SAVE_LABEL = known.savedOnDevice;

// Keys of texts.
export const PROFILE_SAVE_FAILED_LABEL = 'outcomes.profileSaveFailed';
export const PRIVACY_SAVE_FAILED_LABEL = 'outcomes.privacySaveFailed';
export const PROFILE_PRIVATE_SHARE_DENIED = 'outcomes.profilePrivateShareDenied';
