import { PRIVACY_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import { createKeyedQueue } from '@/core/async/queue';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import type { ProfilePrivacy } from '@/domain/profile/profile';
import type { PrivacyInput } from '@/domain/profile/storage/privacySettings';
import { setContactDiscoverability, updatePrivacy } from '@/services/profile/profilePrivacy';

import { isSavedDespiteLostResponse } from './isSavedDespiteLostResponse';
import type { ProfileMutationResult } from './saveProfileDraft';
import { useProfileStore } from './useProfileStore';

type Write = () => Promise<BackendResult<unknown>>;
type ProfileStore = ReturnType<typeof useProfileStore.getState>;

let savesUnderWay = 0;

function countSaves(difference: 1 | -1): void {
  savesUnderWay += difference;
  useProfileStore.setState(({ privacyChanges }) => ({
    privacyChanges: privacyChanges + 1,
    isSavingPrivacy: savesUnderWay > 0,
  }));
}

type Setting = keyof ProfilePrivacy;

/** The last choice for each setting, until it is saved. If it can't be saved, `saved` is shown again. */
const lastChoices = new Map<Setting, { saved: ProfilePrivacy[Setting] }>();
subscribeToAccountChange(() => lastChoices.clear());
const saves = createKeyedQueue();

function show(setting: Setting, value: ProfilePrivacy[Setting]): void {
  const { profile, updateProfile } = useProfileStore.getState();
  if (profile) updateProfile({ privacy: { ...profile.privacy, [setting]: value } });
}

/**
 * Shows each choice at once, and saves the choices for one setting in the order of the presses. Otherwise, an older one
 * could reach the backend last. A choice that was replaced while it waited isn't saved.
 */
async function commit(setting: Setting, apply: () => void, write: Write): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { profile: before, lastSavedLabel } = useProfileStore.getState();
  const failure = { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };
  const success = { ok: true, message: t('outcomes.syncPrivacyDone') };
  if (!before) return failure;

  const choice = { saved: lastChoices.get(setting)?.saved ?? before.privacy[setting] };
  const isReplaced = () => lastChoices.get(setting) !== choice;
  lastChoices.set(setting, choice);
  countSaves(1);
  apply();
  const after = useProfileStore.getState().profile ?? before;

  return saves.run(setting, async () => {
    let result: BackendResult<unknown>;
    try {
      if (!account.isCurrent()) return failure;
      if (isReplaced()) return success;
      result = await write();
    } finally {
      countSaves(-1);
    }
    if (!account.isCurrent()) return failure;
    const lastChoice = lastChoices.get(setting) ?? choice;
    if (result.ok) lastChoice.saved = after.privacy[setting];
    if (isReplaced()) return success;

    // Show the choice again even after a success, because a profile loaded meanwhile may contain the old setting.
    show(setting, choice.saved);
    await useProfileStore.getState().saveProfileLocally();
    const isStored = await isSavedDespiteLostResponse(result, before, after);
    if (!account.isCurrent()) return failure;
    if (isReplaced()) return success;
    lastChoices.delete(setting);
    if (!result.ok && !isStored) {
      // Nothing was saved, so restore the previous "last saved" label.
      useProfileStore.setState({ lastSavedLabel });
      return { ok: false, message: result.error.userMessage };
    }
    useProfileStore.setState({ lastSavedLabel: 'Privacy synced' });
    return success;
  });
}

function privacyChange<Setting extends keyof PrivacyInput & keyof ProfilePrivacy>(
  setting: Setting,
  setterOf: (store: ProfileStore) => (value: NonNullable<PrivacyInput[Setting]>) => void,
) {
  return (value: NonNullable<PrivacyInput[Setting]>) =>
    commit(
      setting,
      () => setterOf(useProfileStore.getState())(value),
      () => updatePrivacy({ [setting]: value }),
    );
}

export const applyProfileVisibilityChange = privacyChange(
  'profileVisibility',
  (store) => store.setPrivacyMode,
);
export const applySocialGraphAudienceChange = privacyChange(
  'socialGraphAudience',
  (store) => store.setSocialGraphAudience,
);
export const applyDirectMessageAudienceChange = privacyChange(
  'directMessageAudience',
  (store) => store.setDirectMessageAudience,
);
export const applyDiscoverableChange = privacyChange('isDiscoverable', (store) => store.setDiscoverable);
export const applyShowCityChange = privacyChange('showCity', (store) => store.setShowCity);
export const applyShowLinksChange = privacyChange('showLinks', (store) => store.setShowLinks);

export function applyFanEnergyChange(fanEnergyEnabled: boolean): Promise<ProfileMutationResult> {
  const { profile, setFanEnergyEnabled } = useProfileStore.getState();
  const fanEnergyAnonymous = !fanEnergyEnabled || profile?.privacy.fanEnergy.shareAnonymizedVenueEnergy;
  return commit(
    'fanEnergy',
    () => setFanEnergyEnabled(fanEnergyEnabled),
    () => updatePrivacy({ fanEnergyEnabled, fanEnergyAnonymous }),
  );
}

export function applyContactDiscoverableChange(isDiscoverable: boolean): Promise<ProfileMutationResult> {
  return commit(
    'isContactDiscoverable',
    () => useProfileStore.getState().setContactDiscoverable(isDiscoverable),
    () => setContactDiscoverability(isDiscoverable),
  );
}
