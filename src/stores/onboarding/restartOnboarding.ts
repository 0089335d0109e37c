import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { reopenOnboarding } from '@/services/onboarding/reopenOnboarding';

import { resumeOnboardingAnswers } from './onboardingProgress';
import { useOnboardingStore } from './useOnboardingStore';

/** Leads the member through onboarding again, with their present answers filled in. Answers what went wrong. */
export async function restartOnboarding(): Promise<string | undefined> {
  const account = captureAccount();
  const reopened = account.userId ? await reopenOnboarding() : undefined;
  if (!account.isCurrent()) return undefined;
  if (reopened?.ok === false) return reopened.error.userMessage || t('settings.account.resetFailed');

  useOnboardingStore.getState().resetOnboarding();
  if (account.userId) void resumeOnboardingAnswers(account.userId);
  return undefined;
}
