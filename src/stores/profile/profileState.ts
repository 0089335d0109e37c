import type { Profile } from '@/domain/profile/profile';

export type ProfileState = {
  profile: Profile | null;
  isLoading: boolean;
  /** The event lists, media and posts have been loaded, or given up on. */
  eventsMediaLoaded: boolean;
  /** The newest read of them failed. */
  eventsMediaFailed: boolean;
  isSaving: boolean;
  savingOperation: string | null;
  /** Rises as a change of the privacy settings begins and ends. A read that began earlier may not know of it. */
  privacyChanges: number;
  /** Memory holds edits that the device copy does not. */
  hasUnsavedChanges: boolean;
  /** Where the profile on show came from, or how it was last saved. Screens translate it. */
  lastSavedLabel: string;
};

export type ProfileStateApi = {
  get: () => ProfileState;
  set: (patch: Partial<ProfileState>) => void;
};

export const GUEST_LABEL = 'Public guest mode';

export const SIGNED_OUT_PROFILE_STATE: ProfileState = {
  profile: null,
  isLoading: false,
  eventsMediaLoaded: false,
  eventsMediaFailed: false,
  isSaving: false,
  savingOperation: null,
  privacyChanges: 0,
  hasUnsavedChanges: false,
  lastSavedLabel: GUEST_LABEL,
};
