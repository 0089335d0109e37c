import known from '../locales/en/known.json';

// English texts that the profile's store keeps. Screens translate them with `translateKnownCopy`.

export const PROFILE_SYNCED_LABEL = known.profileSynced;
export const BACKEND_PENDING_SAVE_LABEL = known.savedOnDevice;

// Translation keys.
export const PROFILE_SAVE_FAILED_LABEL = 'outcomes.profileSaveFailed';
export const PRIVACY_SAVE_FAILED_LABEL = 'outcomes.privacySaveFailed';
export const PROFILE_PRIVATE_SHARE_DENIED = 'outcomes.profilePrivateShareDenied';
