// Values of the profile store's `lastSavedLabel`. Screens look their translations up by these texts.
export const PROFILE_SYNCED_LABEL = 'Synced';
export const BACKEND_PENDING_SAVE_LABEL = 'Saved on this device';
