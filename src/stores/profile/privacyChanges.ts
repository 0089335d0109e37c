import { PRIVACY_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { layEdits } from '@/core/values/edits';
import type { ProfilePrivacy } from '@/domain/profile/profile';
import type { PrivacyInput } from '@/domain/profile/storage/profileRows';
import { setContactDiscoverability, updatePrivacy } from '@/services/profile/profilePrivacy';

import { isStoredUnanswered } from './isStoredUnanswered';
import type { ProfileMutationResult } from './saveProfileDraft';
import { useProfileStore } from './useProfileStore';

type Write = () => Promise<BackendResult<unknown>>;

/** Shows the change at once, and takes it back if the backend refuses it. */
async function commit(apply: () => void, write: Write): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { profile: before, lastSavedLabel } = useProfileStore.getState();
  if (!before) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };

  apply();
  const after = useProfileStore.getState().profile ?? before;
  const result = await write();
  if (!account.isCurrent()) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };

  const { profile: shown, updateProfile, saveProfileLocally } = useProfileStore.getState();
  if (!result.ok) updateProfile({ privacy: layEdits(shown?.privacy, after.privacy, before.privacy) });
  await saveProfileLocally();
  const isStored = await isStoredUnanswered(result, before, after);
  if (!account.isCurrent()) return { ok: false, message: t(PRIVACY_SAVE_FAILED_LABEL) };
  if (!result.ok && !isStored) {
    // Nothing new was kept on the device, so nothing may say so.
    useProfileStore.setState({ lastSavedLabel });
    return { ok: false, message: result.error.userMessage };
  }

  useProfileStore.setState({ lastSavedLabel: 'Privacy synced' });
  return { ok: true, message: t('outcomes.syncPrivacyDone') };
}

function privacyChange<Value>(
  apply: (store: ReturnType<typeof useProfileStore.getState>, value: Value) => void,
  toInput: (value: Value, before: ProfilePrivacy | undefined) => PrivacyInput,
) {
  return (value: Value) => {
    const input = toInput(value, useProfileStore.getState().profile?.privacy);
    return commit(
      () => apply(useProfileStore.getState(), value),
      () => updatePrivacy(input),
    );
  };
}

export const applyProfileVisibilityChange = privacyChange(
  (store, profileVisibility: ProfilePrivacy['profileVisibility']) => store.setPrivacyMode(profileVisibility),
  (profileVisibility) => ({ profileVisibility }),
);

export const applySocialGraphAudienceChange = privacyChange(
  (store, audience: ProfilePrivacy['socialGraphAudience']) => store.setSocialGraphAudience(audience),
  (socialGraphAudience) => ({ socialGraphAudience }),
);

export const applyDirectMessageAudienceChange = privacyChange(
  (store, audience: ProfilePrivacy['directMessageAudience']) => store.setDirectMessageAudience(audience),
  (directMessageAudience) => ({ directMessageAudience }),
);

export const applyFanEnergyChange = privacyChange(
  (store, enabled: boolean) => store.setFanEnergyEnabled(enabled),
  (fanEnergyEnabled, before) => ({
    fanEnergyEnabled,
    fanEnergyAnonymous: !fanEnergyEnabled || before?.fanEnergy.shareAnonymizedVenueEnergy,
  }),
);

export const applyDiscoverableChange = privacyChange(
  (store, isDiscoverable: boolean) => store.setDiscoverable(isDiscoverable),
  (isDiscoverable) => ({ isDiscoverable }),
);

export const applyShowCityChange = privacyChange(
  (store, showCity: boolean) => store.setShowCity(showCity),
  (showCity) => ({ showCity }),
);

export const applyShowLinksChange = privacyChange(
  (store, showLinks: boolean) => store.setShowLinks(showLinks),
  (showLinks) => ({ showLinks }),
);

export function applyContactDiscoverableChange(isDiscoverable: boolean): Promise<ProfileMutationResult> {
  return commit(
    () => useProfileStore.getState().setContactDiscoverable(isDiscoverable),
    () => setContactDiscoverability(isDiscoverable),
  );
}
