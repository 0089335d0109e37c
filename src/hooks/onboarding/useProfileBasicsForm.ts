import { useEffect, useState } from 'react';

import { t } from '@i18n/i18n';

import { currentSessionOwnerId } from '@/core/session/account';
import { readIdentityDraft } from '@/domain/onboarding/identityBasics';
import { usernameValidationMessage, validateUsernameFormat } from '@/domain/profile/usernames';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { findNameRefusal } from '@/services/profile/nameCheck';
import { checkUsernameAvailability } from '@/services/profile/usernameAvailability';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

/** If the check itself fails, returns null, because saving checks again. */
async function findHandleRefusal(username: string): Promise<string | null> {
  const userId = currentSessionOwnerId();
  const format = validateUsernameFormat(username, userId);
  if (!format.ok) return usernameValidationMessage(format.reason);

  const check = await checkUsernameAvailability({ username, excludeUserId: userId });
  if (!check.ok || check.data.status === 'available' || check.data.status === 'unchanged') return null;
  const { message, status } = check.data;
  return message ?? t(`onboarding.profileBasicsHandle${status === 'taken' ? 'Taken' : 'Unavailable'}`);
}

/** Remembers why a text was refused, until the member changes it. */
function useRefusal(
  text: string,
  stored: string | undefined,
  find: (text: string) => Promise<string | null>,
) {
  const [refusal, setRefusal] = useState<{ text: string; message: string | null } | null>(null);

  // Check the stored answer again. Another member may have taken the handle since, or the first check may have failed.
  useEffect(() => {
    if (!stored) return;
    void find(stored).then((message) => setRefusal((newer) => newer ?? { text: stored, message }));
  }, [stored, find]);

  async function check() {
    const message = await find(text.trim());
    setRefusal({ text, message });
    return message;
  }
  return { message: refusal?.text === text ? refusal.message : null, check };
}

export function useProfileBasicsForm(onSaved: () => void) {
  const { state: stored, typeDisplayName, typeHandle } = useOnboardingStore();
  // Until the member types, show the stored answers, which may arrive late from the profile.
  const { displayName, handle } = readIdentityDraft(stored);
  const nameRefusal = useRefusal(displayName, stored.displayName, findNameRefusal);
  const handleRefusal = useRefusal(handle, stored.handle, findHandleRefusal);
  const { running, attempt } = useSingleAttempt<'check'>();
  const canContinue = displayName.trim() !== '' && handle.trim() !== '';

  const submit = () =>
    attempt('check', async () => {
      if (!canContinue) return;
      const messages = await Promise.all([nameRefusal.check(), handleRefusal.check()]);
      if (messages.some(Boolean)) return;

      const answers = useOnboardingStore.getState();
      answers.setDisplayName(displayName.trim());
      answers.setHandle(validateUsernameFormat(handle.trim()).normalized);
      onSaved();
    });

  return {
    fields: {
      displayName,
      handle,
      displayNameError: nameRefusal.message,
      handleError: handleRefusal.message,
      onChangeDisplayName: typeDisplayName,
      onChangeHandle: typeHandle,
      onSubmit: submit,
    },
    canContinue,
    isChecking: running !== null,
  };
}
