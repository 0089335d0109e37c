import { t } from '@i18n/i18n';

import { describeFailure } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { reopenOnboarding } from '@/services/onboarding/reopenOnboarding';
import { fetchProfilePassportFromBackend } from '@/stores/profile/ownProfileSource';

import { useOnboardingStore } from './useOnboardingStore';

/** Returns an error message if it fails. */
export async function restartOnboarding(): Promise<string | undefined> {
  const account = captureAccount();
  const { resetOnboarding, adoptProfileAnswers } = useOnboardingStore.getState();
  if (!account.userId) {
    resetOnboarding();
    return undefined;
  }

  const stored = await fetchProfilePassportFromBackend(null, account.userId);
  const reopened = stored.ok && account.isCurrent() ? await reopenOnboarding() : stored;
  if (!account.isCurrent()) return undefined;
  if (!stored.ok) return t('settings.account.resetFailed');
  if (!reopened.ok) return describeFailure(t('settings.account.resetFailed'), reopened.error);

  resetOnboarding();
  adoptProfileAnswers(stored.data, { wasFinished: true });
  return undefined;
}
