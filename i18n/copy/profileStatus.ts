import known from '../locales/en/known.json';

// Plain English, which stores keep and compare. Screens show them through `translateKnownCopy`.

export const PROFILE_SYNCED_LABEL = known.profileSynced;
export const BACKEND_PENDING_SAVE_LABEL = known.savedOnDevice;
export const PROFILE_SAVE_FAILED_LABEL = known.profileSaveFailed;
export const PRIVACY_SAVE_FAILED_LABEL = known.privacySaveFailed;
export const PROFILE_PRIVATE_SHARE_DENIED = known.profilePrivateShareDenied;
