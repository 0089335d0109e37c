import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { isKeyOf } from '@/core/values/read';
import { resolveUsernameValidationCopy } from '@/domain/auth/usernameCopy';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';
import { validateUsernameFormat } from '@/domain/profile/usernames';
import { saveProfileIdentity } from '@/services/profile/saveIdentity';
import { checkUsernameAvailability } from '@/services/profile/usernameAvailability';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** The error message under the field that it concerns. */
export type IdentityRefusal = { displayName?: string; handle?: string };

/** Returns null if it worked. */
export async function claimIdentity(
  displayName: string,
  typedUsername: string,
): Promise<IdentityRefusal | null> {
  const account = captureAccount();
  const format = validateUsernameFormat(typedUsername.trim(), account.userId);
  if (!format.ok) return { handle: resolveUsernameValidationCopy(format.reason, t) };

  const username = format.normalized;
  const check = await checkUsernameAvailability({ username, excludeUserId: account.userId });
  if (!check.ok || !account.isCurrent()) return { handle: t('auth.completeProfileHandleVerifyFailed') };
  const { message, status } = check.data;
  if (status !== 'available')
    return {
      handle: message ?? t(`auth.completeProfileHandle${status === 'taken' ? 'Taken' : 'Unavailable'}`),
    };

  const saved = await saveProfileIdentity({ displayName, username });
  if (!saved.ok) {
    const { message: reason, userMessage } = saved.error;
    if (isKeyOf(NAME_REFUSALS, reason)) return { displayName: userMessage };
    // Someone can take the username between the check and the save.
    return { handle: reason === 'username_taken' ? userMessage : t('auth.completeProfileSaveFailed') };
  }

  const onboarding = useOnboardingStore.getState();
  onboarding.setDisplayName(displayName);
  onboarding.setHandle(username);
  useProfileStore.getState().updateFanPassport({ displayName, username });
  await useProfileStore.getState().saveProfileLocally();
  return null;
}
