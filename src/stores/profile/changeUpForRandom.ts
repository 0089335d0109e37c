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

  setUpForRandomEnabled(enabled);
  const result = await saveProfileDraft({ upForRandom: buildUpForRandomSetting(enabled) }, 'upForRandom');
  if (!account.isCurrent()) return undefined;
  if (result.ok) return t(enabled ? 'settings.upForRandom.savedOnDevice' : 'settings.upForRandom.turnedOff');

  setUpForRandomEnabled(state.upForRandomEnabled);
  await useProfileStore.getState().saveProfileLocally();
  return result.message ?? t('settings.upForRandom.saveFailed');
}
