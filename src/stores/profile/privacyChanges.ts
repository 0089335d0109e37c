import { PRIVACY_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import { createKeyedQueue } from '@/core/async/queue';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount, type CapturedAccount } from '@/core/session/account';
import { mergeEdits } from '@/core/values/edits';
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

const saves = createKeyedQueue();

/**
 * Saves the choices for one setting in the order of the presses. Otherwise, an older one could reach the backend last.
 * Other settings don't wait, so that their switches move at once.
 */
function commit(setting: string, apply: () => void, write: Write): Promise<ProfileMutationResult> {
  const account = captureAccount();
  return saves.run(setting, () => save(account, apply, write));
}

async function save(
  account: CapturedAccount,
  apply: () => void,
  write: Write,
): Promise<ProfileMutationResult> {
  const { profile: before, lastSavedLabel } = useProfileStore.getState();
  if (!before || !account.isCurrent()) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };

  countSaves(1);
  apply();
  const after = useProfileStore.getState().profile ?? before;
  const result = await write().finally(() => countSaves(-1));
  if (!account.isCurrent()) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };

  const { profile: shown, updateProfile, saveProfileLocally } = useProfileStore.getState();
  // Apply the change again even after a success, because a profile loaded meanwhile may contain the old setting.
  const [from, to] = result.ok ? [before, after] : [after, before];
  updateProfile({ privacy: mergeEdits(shown?.privacy, from.privacy, to.privacy) });
  await saveProfileLocally();
  const isStored = await isSavedDespiteLostResponse(result, before, after);
  if (!account.isCurrent()) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };
  if (!result.ok && !isStored) {
    // Nothing was saved, so restore the previous "last saved" label.
    useProfileStore.setState({ lastSavedLabel });
    return { ok: false, message: result.error.userMessage };
  }

  useProfileStore.setState({ lastSavedLabel: 'Privacy synced' });
  return { ok: true, message: t('outcomes.syncPrivacyDone') };
}

function privacyChange<Setting extends keyof PrivacyInput>(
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
