import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { buildUpForRandomSetting } from '@/domain/profile/upForRandom';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

import { saveProfileDraft } from './saveProfileDraft';
import { useProfileStore } from './useProfileStore';

/** Returns the message to show. */
export async function changeUpForRandom(enabled: boolean): Promise<string | undefined> {
  if (useProfileStore.getState().savingOperation === 'upForRandom') return undefined;
  const account = captureAccount();
  const { state, setUpForRandomEnabled } = useOnboardingStore.getState();
  const { lastSavedLabel } = useProfileStore.getState();

  setUpForRandomEnabled(enabled);
  const result = await saveProfileDraft({ upForRandom: buildUpForRandomSetting(enabled) }, 'upForRandom');
  if (!account.isCurrent()) return undefined;
  if (result.ok) return t(enabled ? 'settings.upForRandom.savedOnDevice' : 'settings.upForRandom.turnedOff');

  setUpForRandomEnabled(state.upForRandomEnabled);
  await useProfileStore.getState().saveProfileLocally();
  // Nothing was saved, so restore the previous "last saved" label.
  useProfileStore.setState({ lastSavedLabel });
  return result.message ?? t('settings.upForRandom.saveFailed');
}
