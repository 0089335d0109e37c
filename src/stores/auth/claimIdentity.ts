import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { resolveUsernameValidationCopy } from '@/domain/auth/usernameCopy';
import { validateUsernameFormat } from '@/domain/profile/usernames';
import { saveProfileIdentity } from '@/services/profile/saveIdentity';
import { checkUsernameAvailability } from '@/services/profile/usernameAvailability';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** Returns an error message, or null if it worked. */
export async function claimIdentity(displayName: string, typedUsername: string): Promise<string | null> {
  const account = captureAccount();
  const format = validateUsernameFormat(typedUsername.trim(), account.userId);
  if (!format.ok) return resolveUsernameValidationCopy(format.reason, t);

  const username = format.normalized;
  const check = await checkUsernameAvailability({ username, excludeUserId: account.userId });
  if (!check.ok || !account.isCurrent()) return t('auth.completeProfileHandleVerifyFailed');
  const { message, status } = check.data;
  if (status !== 'available')
    return message ?? t(`auth.completeProfileHandle${status === 'taken' ? 'Taken' : 'Unavailable'}`);

  const saved = await saveProfileIdentity({ displayName, username });
  if (!saved.ok) {
    // Someone can take the name between the check and the save.
    return saved.error.message === 'username_taken'
      ? saved.error.userMessage
      : t('auth.completeProfileSaveFailed');
  }

  const onboarding = useOnboardingStore.getState();
  onboarding.setDisplayName(displayName);
  onboarding.setHandle(username);
  useProfileStore.getState().updateFanPassport({ displayName, username });
  await useProfileStore.getState().saveProfileLocally();
  return null;
}
