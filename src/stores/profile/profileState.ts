import type { Profile } from '@/domain/profile/profile';

export type ProfileState = {
  profile: Profile | null;
  isLoading: boolean;
  eventsMediaLoaded: boolean;
  eventsMediaFailed: boolean;
  isSaving: boolean;
  savingOperation: string | null;
  /**
   * Increases when saving the privacy settings begins, and again when it ends. If this changes during a read, the read
   * may have returned the old settings.
   */
  privacyChanges: number;
  /** While this is true, each read may return the old settings. */
  isSavingPrivacy: boolean;
  /** Counts the reads that follow a write. If this changes during another read, that read may have returned old values. */
  reloads: number;
  hasUnsavedChanges: boolean;
  /** Says where the shown profile came from, or how it was last saved. Screens translate it. */
  lastSavedLabel: string;
};

export type ProfileStateApi = {
  get: () => ProfileState;
  set: (patch: Partial<ProfileState>) => void;
};

/** `before` is the value of `privacyChanges` when the read began. */
export const mayHaveOldPrivacy = (
  { privacyChanges, isSavingPrivacy }: Pick<ProfileState, 'privacyChanges' | 'isSavingPrivacy'>,
  before: number,
) => isSavingPrivacy || privacyChanges !== before;

export const GUEST_LABEL = 'Public guest mode';

export const SIGNED_OUT_PROFILE_STATE: ProfileState = {
  profile: null,
  isLoading: false,
  eventsMediaLoaded: false,
  eventsMediaFailed: false,
  isSaving: false,
  savingOperation: null,
  privacyChanges: 0,
  isSavingPrivacy: false,
  reloads: 0,
  hasUnsavedChanges: false,
  lastSavedLabel: GUEST_LABEL,
};
