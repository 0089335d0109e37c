import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isValidPassword } from '@/domain/auth/credentials';
import { localizeAuthServiceMessage } from '@/domain/auth/errors/messageCopy';
import { useLeaveAccount } from '@/hooks/auth/useLeaveAccount';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { hasSupabaseAuthSession } from '@/services/auth/links/linkExchange';
import { updatePasswordAfterRecovery } from '@/services/auth/recovery/passwordRecovery';
import { hydrateAuthSession } from '@/stores/auth/session';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { AuthPasswordInput } from './AuthPasswordInput';

export function NewPasswordForm({ onUpdated }: { onUpdated: (outcome: { hasSession: boolean }) => void }) {
  const { t } = useAppTranslation();
  const leaveAccount = useLeaveAccount();
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { running, attempt } = useSingleAttempt<'update'>();
  const confirmationInput = useRef<TextInput>(null);

  async function update() {
    if (!isValidPassword(password)) return setError(t('auth.passwordMinLength'));
    if (confirmation !== password) return setError(t('auth.passwordsMustMatch'));

    setError(null);
    const result = await updatePasswordAfterRecovery(password);
    if (!result.ok) return setError(localizeAuthServiceMessage(result.message, t, 'generic'));

    await hydrateAuthSession({ force: true });
    onUpdated({ hasSession: await hasSupabaseAuthSession() });
  }

  const submit = () =>
    attempt('update', () => update().catch(() => setError(t('auth.temporaryServiceFailureGeneric'))));

  return (
    <AuthSceneLayout
      keyboardAware
      showLegalFooter={false}
      title={t('auth.reset.title')}
      subtitle={t('auth.reset.subtitle')}
      footer={
        <>
          <AuthButton label={t('auth.reset.submit')} busy={running !== null} onPress={submit} />
          <GhostButton label={t('auth.repair.signOut')} disabled={running !== null} onPress={leaveAccount} />
        </>
      }
    >
      <AuthPasswordInput
        label={t('auth.reset.newPassword')}
        value={password}
        onChangeText={setPassword}
        autoComplete="new-password"
        returnKeyType="next"
        onSubmitEditing={() => confirmationInput.current?.focus()}
      />
      <AuthPasswordInput
        ref={confirmationInput}
        label={t('auth.reset.confirmPassword')}
        value={confirmation}
        onChangeText={setConfirmation}
        autoComplete="new-password"
        returnKeyType="done"
        onSubmitEditing={submit}
        testID="auth-password-confirmation-input"
      />
      <InlineError message={error} />
    </AuthSceneLayout>
  );
}
