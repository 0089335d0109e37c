import { useEffect, useState } from 'react';

import { t } from '@i18n/i18n';

import { currentSessionOwnerId } from '@/core/session/account';
import { usernameValidationMessage, validateUsernameFormat } from '@/domain/profile/usernames';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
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

export function useProfileBasicsForm(onSaved: () => void) {
  const { state: stored, typeDisplayName, typeHandle } = useOnboardingStore();
  // Until the member types, show the stored answers, which may arrive late from the profile.
  const displayName = stored.typedDisplayName ?? stored.displayName ?? '';
  const handle = stored.typedHandle ?? stored.handle ?? '';
  const [refusal, setRefusal] = useState<{ handle: string; message: string | null } | null>(null);
  const { running, attempt } = useSingleAttempt<'check'>();
  const canContinue = displayName.trim() !== '' && handle.trim() !== '';

  // Check the stored handle again, because another member may have taken it since.
  useEffect(() => {
    const chosen = stored.handle;
    if (!chosen) return;
    void findHandleRefusal(chosen).then((message) =>
      setRefusal((newer) => newer ?? { handle: chosen, message }),
    );
  }, [stored.handle]);

  const submit = () =>
    attempt('check', async () => {
      if (!canContinue) return;
      const message = await findHandleRefusal(handle.trim());
      setRefusal({ handle, message });
      if (message) return;

      const answers = useOnboardingStore.getState();
      answers.setDisplayName(displayName.trim());
      answers.setHandle(validateUsernameFormat(handle.trim()).normalized);
      onSaved();
    });

  return {
    fields: {
      displayName,
      handle,
      handleError: refusal?.handle === handle ? refusal.message : null,
      onChangeDisplayName: typeDisplayName,
      onChangeHandle: typeHandle,
      onSubmit: submit,
    },
    canContinue,
    isChecking: running !== null,
  };
}
